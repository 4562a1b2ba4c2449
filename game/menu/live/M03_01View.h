// The songs: a tap on a level begins the live.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/live/LiveStartModel.h"

namespace game {

class SongCard : public Component {
  public:
    void Show(const MusicEntity& song);

  private:
    Ref<Picture> _jacket;
    Ref<Text> _name, _unit, _best, _rank;
    std::vector<Ref<Button>> _levels;  // from the easiest to the hardest, as the lists below
    std::vector<Ref<Text>> _levelNumbers;
    std::vector<Ref<Object>> _unlocked, _locks;
    FIELDS(SongCard, (), _jacket, _name, _unit, _best, _rank, _levels, _levelNumbers, _unlocked, _locks)

    Inject<LiveStartModel> _model;
};

class M03_01View : public ScreenView<LiveStartModel> {
    Ref<SongCard> _songTemplate;
    FIELDS(M03_01View, (SceneView), _songTemplate)
    METHODS(M03_01View, SceneView, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnClickReturn() { _model->NavigateAsync(SceneId::M01_01, false); }

    std::vector<Ref<SongCard>> _cards;
};

}  // namespace game
