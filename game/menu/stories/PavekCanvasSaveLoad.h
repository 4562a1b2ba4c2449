// The saves of an episode, over the story: places to keep and to go back to. The story waits meanwhile.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/ScreenPresenter.h"
#include "game/menu/stories/CanvasGridPage.h"
#include "game/menu/stories/PavekCanvasSaveLoadItem.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/windows/CanvasView.h"

namespace game {

class PavekCanvasSaveLoad : public CanvasView {
  public:
    void OpenSave() { OpenMode("save"); }
    void OpenLoad() { OpenMode("load"); }

  private:
    Ref<CanvasGridPage> _gridPage;
    Ref<ToggleGroup> _mode;
    Ref<Button> _quickButton;
    Ref<Text> _quickText, _quickDate;
    FIELDS(PavekCanvasSaveLoad, (CanvasView), _gridPage, _mode, _quickButton, _quickText, _quickDate)
    METHODS(PavekCanvasSaveLoad, CanvasView, OnTapQuick, OnTapBack)

    void Wake() override;
    void OpenMode(std::string_view mode);
    bool IsSave() const { return _mode->choice.Get() == "save"; }
    void Begin();
    void End();
    void TakePicture();
    void ShowSlots();
    void ShowQuick();

    void OnTap(AdvSaveData& data);
    void OnTapQuick();
    void OnTapBack() { Close(); }
    void Save(AdvSaveData& data);
    Task<> LoadAsync(AdvSaveData data);

    Inject<AdvEngine> _engine;
    Inject<ScreenPresenter> _screens;
};

}  // namespace game
