// What every touch gives back: the lane lights up, the hit flashes and sounds, a word says how good it was. Also what
// a lane tells when nobody touched it.
#pragma once

#include "engine/core/Container.h"
#include "game/play/InGameController.h"
#include "game/play/view/Mood.h"
#include "game/play/view/Painter.h"
#include "game/play/view/Road.h"
#include "game/play/view/RoadText.h"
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
    // The flash and the sound of a hit, without a word.
    void ShowHit(const NoteBase& note, NoteJudgement judgement);

    // On the ground, below the notes: what has just been hit never hides what comes next.
    void DrawLanes(Painter& painter, const Road& road, const Mood& mood);
    void DrawHits(Painter& painter);
    // In window pixels: the combo lies under holds, the words over them, the count-down in front of all notes.
    void DrawCombo(Painter& painter, const Road& road, const Mood& mood);
    void DrawWords(Painter& painter, const Road& road);
    void DrawCountDown(Painter& painter, const Road& road);
    // Above them: sparks from where a finger holds.
    void DrawHeld(Painter& painter);

    FIELDS(LaneEffects, ())

  private:
    static constexpr size_t Lanes = StageData::LaneNum;

    struct Hit {
        float start;
        float x;  // lane coordinate
        NoteJudgement judgement;
        NotePart part;
    };
    struct Word {
        float start = -10;
        NoteJudgement judgement{};
        JudgeTiming timing{};
    };

    void Wake() override;
    void Update() override;
    void DrawEdges(Painter& painter, const Mood& mood);
    void DrawWave(Painter& painter, float x, float cheer);
    void OnJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming timing);
    void OnFinished(NoteBase& note) { std::erase(_holds, note.AsHoldNote()); }
    void SoundHolds(bool isOn);
    void Play(std::string_view cue) { _sound->PlaySe(cue, "se_ingame"); }
    // 1 at that moment, then less, 0 after so many seconds.
    float Since(float moment, float seconds) const { return std::clamp(1 - (_seconds - moment) / seconds, 0.f, 1.f); }

    Ref<InGameController> _play;
    Inject<SoundController> _sound;
    Inject<SoundAssetManager> _soundAssets;
    Inject<VibrationService> _vibration;
    CueSheetHandle _cueSheet;

    float _seconds = 0;  // of unpaused play
    int _countDown = 0;  // seconds
    bool _isPaused = false;
    PlayingSound _holdSound;
    std::vector<HoldNote*> _holds;                          // that have begun
    std::array<float, Lanes> _touched{-10, -10, -10, -10};  // when, by lane
    std::array<float, Lanes> _missed{-10, -10, -10, -10};
    std::array<Word, Lanes> _words;  // each lane's newest
    std::vector<Hit> _hits;
    RoadText _text;
    SpritePtr _light, _target, _targetLit, _floor, _glow, _ring, _spark, _burst;
    std::vector<Mesh::BandPoint> _edge;
};

}  // namespace game
