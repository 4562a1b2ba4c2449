// Commands that nobody has built yet. They do nothing and hold nobody, so that sheets may use them already. Whoever
// builds one takes its name out of here.
#include "game/story/script/AdvCommand.h"

namespace game {

namespace {

class CommandToCome : public AdvCommand {
  public:
    using AdvCommand::AdvCommand;
    void DoCommand(AdvEngine&) override {}
};

const CommandName<CommandToCome> names[] = {
    // waits
    "WaitFadeObjects", "WaitSound",
    // sound
    "Bgm", "Se", "Voice", "Ambience", "StopBgm", "StopSe", "StopVoice", "StopAmbience", "StopSound",
    "ChangeSoundVolume", "Vibrate"};

}  // namespace

}  // namespace game
