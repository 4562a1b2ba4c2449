// The moment after a song's last note: a word, light and applause, then the leader's thanks.
#pragma once

#include "engine/ui/Text.h"
#include "game/app/TweenController.h"
#include "game/play/LiveSessionRecord.h"
#include "game/sound/SoundController.h"

namespace game {

class Celebration : public Component {
  public:
    // Ends when it has been seen. The fanfare sounds in the song's key at that speed.
    Task<> Show(const LiveSessionRecord& record, float fanfareSpeed, std::string voiceId);
    static const char* WordFor(const LiveSessionRecord& record);

  private:
    Ref<Text> _word;
    Ref<TweenController> _motion;
    Ref<Object> _confetti;  // for a full combo
    FIELDS(Celebration, (), _word, _motion, _confetti)

    Inject<SoundController> _sound;
};

}  // namespace game
