// Moves the mouth of a drawn face while its voice is heard, or its line appears.
#pragma once

#include "game/story/AdvTime.h"
#include "game/story/PageNow.h"
#include "game/story/actors/FacePatterns.h"
#include "game/story/settings/AdvLipSynchSetting.h"
#include "game/story/sound/SoundManager.h"

namespace game {

class LipSynch2d : public Component {
  public:
    // Whose voice and lines; the mouth rests until it is said how it moves.
    std::string CharacterLabel;
    void SetSetting(const AdvLipSynchData* setting);
    // A story may forbid it for a while.
    std::function<bool()> IsIgnored;
    bool IsPlaying() const { return _isPlaying; }

  private:
    void Update() override;
    bool IsVoiceHeard() const;
    bool IsLineAppearing() const;
    void Stop();
    Routine Speak();
    FIELDS(LipSynch2d, ())

    Inject<AdvTime> _time;
    Inject<PageNow> _page;
    Inject<SoundManager> _sound;
    const AdvLipSynchData* _setting = nullptr;
    bool _isPlaying = false, _isPausing = false;
    int _textLength = 0;
    float _sinceLetter = 0;  // seconds
    RoutineHandle _mouth;
};

}  // namespace game
