#include "game/menu/events/M50_04View.h"

#include "engine/data/Format.h"

namespace game {

void M50_04View::ShowReached() {
    _highScore->SetText(_event->FormatAmount(_event->GetReached()));
    const double bonus = _event->CountMissions().bonusRate / 10.0;
    _missionBonus->SetText(_event->GetText("UI_TEXT_ADD_PCT", TextArguments{*Format("{0:#,0.#}", bonus)}));
}

}  // namespace game
