// Plays a small animation of the sheets on its object.
//
//   AdvAnimationPlayer::Play(object, *settings.Animation().FindData("Hop"), end);
#pragma once

#include "engine/data/Binary.h"
#include "game/story/settings/AdvAnimationData.h"
#include "game/story/stage/effects/AdvMovement.h"

namespace game {

class AdvAnimationSetting;

class AdvAnimationPlayer : public AdvMovement {
  public:
    // `end` is called once, whatever ends it.
    static AdvAnimationPlayer& Play(Object& object, const AdvAnimationData& clip, std::function<void()> end = {});

    bool IsLoop() const override { return _clip->IsLoop(); }
    const AdvAnimationData& Clip() const { return *_clip; }

    static void WriteSaveDataAll(Object& object, BinaryWriter& writer);
    static void ReadSaveDataAll(Object& object, BinaryReader& reader, const AdvAnimationSetting& animations);

  private:
    struct Track {
        MovedValue value;
        const AdvAnimationCurve* curve;
    };

    void Advance(float seconds) override;
    void ApplyEnd() override;
    void OnSkip() override;
    std::vector<MovedValue> Values() const override;
    void Lose(const MovedValue&) override { SkipToEnd(); }  // a clip is one movement
    void Show(float time) const;
    void ChangePatterns(float until);
    FIELDS(AdvAnimationPlayer, ())

    const AdvAnimationData* _clip = nullptr;
    std::vector<Track> _tracks;
    std::vector<float> _before;  // the values, for one that repeats itself
    float _elapsed = 0;
    size_t _changes = 0;  // of its pattern, so far
};

}  // namespace game
