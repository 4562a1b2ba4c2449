#include "game/story/actors/AdvGraphicObjectCharacter.h"

namespace game {

void AdvGraphicObjectCharacter::SetCommandArg(const StringGridRow&) {}
void AdvGraphicObjectCharacter::SetCommandArgDelayAdvanceNotification(const StringGridRow&) {}

}  // namespace game
