// The songs: a tap on a level begins the live.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/live/LiveStartModel.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

class MusicCellView : public EnhCellView<RowPtr<MusicEntity>, LiveStartModel> {
    Ref<Picture> _jacket;
    Ref<Text> _name, _unit, _best, _rank;
    std::vector<Ref<Button>> _levels;  // from the easiest to the hardest, as the lists below
    std::vector<Ref<Text>> _levelNumbers;
    std::vector<Ref<Object>> _unlocked, _locks;
    FIELDS(MusicCellView, (ListCell), _jacket, _name, _unit, _best, _rank, _levels, _levelNumbers, _unlocked, _locks)

    void Wake() override;
    void UpdateCellView() override;
};

class M03_01View : public ScreenView<LiveStartModel> {
    EnhScrollerController<MusicCellView> _songs;
    FIELDS(M03_01View, (SceneView), _songs)
    METHODS(M03_01View, SceneView, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnClickReturn() { _model->NavigateAsync(SceneId::M01_01, false); }
};

}  // namespace game
