// What every touch gives back: the lane lights up, the hit flashes and sounds, a word says how good it was.
#pragma once

#include "engine/core/Container.h"
#include "engine/text/TextLayout.h"
#include "game/play/InGameController.h"
#include "game/play/view/Painter.h"
#include "game/play/view/Road.h"
#include "game/sound/SoundController.h"
#include "game/sound/VibrationService.h"

namespace game {

class LaneEffects : public EffectPlayer {
  public:
    Task<> Initialize() override;
    void Pause() override;
    void Resume() override;
    void CreateEmptyTapEffect() override;

    void Watch(NoteBase& note);

    void DrawLanes(Painter& painter, const Road& road);  // on the ground, below the notes
    void DrawHits(Painter& painter);                     // on the ground, above them
    void DrawWords(Painter& painter, const Road& road);  // in window pixels

    FIELDS(LaneEffects, ())

  private:
    struct Hit {
        float start;
        float x;  // lane coordinate
        NoteJudgement judgement;
        bool isSmall;  // a tick of a hold
    };

    void Wake() override;
    void Update() override;
    void DrawHeld(Painter& painter);
    void MakeWords(float scale);
    void OnJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming timing);
    void OnFinished(NoteBase& note) { std::erase(_holds, note.AsHoldNote()); }
    void SoundHolds(bool isOn);
    void Play(std::string_view cue) { _sound->PlaySe(cue, "se_ingame"); }

    Ref<InGameController> _play;
    Inject<SoundController> _sound;
    Inject<SoundAssetManager> _soundAssets;
    Inject<VibrationService> _vibration;
    CueSheetHandle _cueSheet;

    float _seconds = 0;  // of unpaused play
    bool _isPaused = false;
    PlayingSound _holdSound;
    std::vector<HoldNote*> _holds;                      // that have begun
    std::array<float, 4> _touched{-10, -10, -10, -10};  // when, by lane
    std::vector<Hit> _hits;
    struct {
        float start = -10;
        NoteJudgement judgement{};
        JudgeTiming timing{};
    } _word;  // the newest
    float _wordScale = 0;
    PerJudgement<Mesh> _words;
    std::array<Mesh, 3> _timingWords;
    std::array<Mesh, 4> _keys;  // the letters that press the lanes
    SpritePtr _light, _target, _targetLit, _floor, _glow, _ring, _spark, _burst;
};

}  // namespace game
