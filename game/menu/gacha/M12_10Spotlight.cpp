#include "game/menu/gacha/M12_10Spotlight.h"

namespace game {

void M12_10Spotlight::TurnOn(bool isRainbow) { _animator->Play(isRainbow ? "Rainbow" : "Gold"); }

}  // namespace game
