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
    void OnFinished(NoteBase& note) { std::erase(holds, note.AsHoldNote()); }
    void SoundHolds(bool isOn);
    void Play(std::string_view cue) { sound->PlaySe(cue, "se_ingame"); }

    Ref<InGameController> play;
    Inject<SoundController> sound;
    Inject<SoundAssetManager> soundAssets;
    Inject<VibrationService> vibration;
    CueSheetHandle cueSheet;

    float seconds = 0;  // of unpaused play
    bool isPaused = false;
    PlayingSound holdSound;
    std::vector<HoldNote*> holds;                      // that have begun
    std::array<float, 4> touched{-10, -10, -10, -10};  // when, by lane
    std::vector<Hit> hits;
    struct {
        float start = -10;
        NoteJudgement judgement{};
        JudgeTiming timing{};
    } word;  // the newest
    float wordScale = 0;
    PerJudgement<Mesh> words;
    std::array<Mesh, 3> timingWords;
    std::array<Mesh, 4> keys;  // the letters that press the lanes
    SpritePtr light, target, targetLit, floor, glow, ring, spark, burst;
};

}  // namespace game
