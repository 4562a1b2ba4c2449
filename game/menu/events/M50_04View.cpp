#include "game/menu/events/M50_04View.h"

#include "game/menu/parts/BonusText.h"

namespace game {

void M50_04View::ShowReached() {
    _highScore->SetText(_event->FormatAmount(_event->GetReached()));
    _missionBonus->SetText(BonusText(*_event, _event->CountMissions().bonusRate / 10.0));
}

}  // namespace game
