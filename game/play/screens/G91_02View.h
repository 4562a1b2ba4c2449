// The play's screen: sets the play up, introduces the song, and opens the dialogs as the play goes.
#pragma once

#include "game/app/SceneView.h"
#include "game/app/SpotTutorialService.h"
#include "game/play/screens/Celebration.h"
#include "game/play/screens/G91_02Model.h"
#include "game/play/screens/NoteDisplayAdjustment.h"
#include "game/play/screens/PlayHud.h"
#include "game/play/screens/PlaySounds.h"

namespace game {

class G91_02View : public ScreenView<G91_02Model> {
    Ref<InGameController> _play;
    Ref<PlayHud> _hud;
    Ref<PlaySounds> _sounds;
    Ref<Celebration> _celebration;
    Ref<NoteDisplayAdjustment> _adjustment;
    FIELDS(G91_02View, (SceneView), _play, _hud, _sounds, _celebration, _adjustment)
    METHODS(G91_02View, SceneView, OnClickRehearse, OnClickLeave)

    Task<> Start() override;
    Task<> BeginCalibration();
    Task<> BeginPlay();
    Task<> Rehearse();
    void OnClickRehearse() { _isChartChosen = true; }
    void OnClickLeave() { _model->Retire(); }
    Task<> IntroduceSong();
    Task<> ShowHowToPlay();
    Task<> ShowGameOver();
    Task<> ShowResult();
    void WatchPlay();
    void OnAppFocus(bool hasFocus) override;
    void OnEnable() override { SetTapEffects(false); }  // the notes show what a tap does
    void OnDisable() override { SetTapEffects(true); }
    static void SetTapEffects(bool shown);

    Inject<SpotTutorialService> _guides;
    Task<> _celebrating;
    bool _isChartChosen = false;
};

}  // namespace game
