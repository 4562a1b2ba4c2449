// Moves the place, angles, size or colour of its object as a row says, or lets it tremble.
//
//   AdvTweenPlayer::Play(object, {"MoveTo", "x=100 time=0.5", "easeOutBack", ""}, end);
#pragma once

#include "game/story/stage/effects/AdvMovement.h"
#include "game/story/stage/effects/AdvTweenData.h"
#include "game/story/stage/effects/Trembling.h"

namespace game {

class AdvTweenPlayer : public AdvMovement {
  public:
    // `end` is called once, whatever ends it. Gives none when it is over already.
    static AdvTweenPlayer* Play(Object& object, AdvTweenData data, std::function<void()> end = {});
    // All of this object, where they are now.
    static void StopAll(Object& object);

    bool IsLoop() const override { return _data.IsEndlessLoop(); }
    bool Trembles() const;  // or swings about where it is

    // Endless ones go on after a load.
    static void WriteSaveDataAll(Object& object, BinaryWriter& writer);
    static void ReadSaveDataAll(Object& object, BinaryReader& reader);

  private:
    struct Track {
        MovedValue value;
        float before, from, to;
        float start = from;  // of the first round: where an older one had come to
    };

    void Begin() override;
    void Advance(float seconds) override;
    void ApplyEnd() override;
    std::vector<MovedValue> Values() const override;
    void Lose(const MovedValue& value) override;
    std::vector<Track> MakeTracks() const;
    std::vector<Track> Ways() const;
    Track MakeTrack(MovedValue::Kind kind, int part, float amount) const;
    float Curve(float share, int track) const;
    float Duration() const;
    FIELDS(AdvTweenPlayer, ())

    Inject<Trembling> _trembling;
    AdvTweenData _data{"Stop", "", "", ""};
    std::vector<Track> _tracks;  // none before its delay is over
    float _round = 0;            // its seconds
    float _elapsed = 0;
};

}  // namespace game
