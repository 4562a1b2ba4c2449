#include "game/menu/tabs/M00_06View.h"

namespace game {

void M00_06View::Wake() {
    _home->BadgeChanged.Subscribe(this, [this] { ShowBadges(); });
    ShowBadges();
}

void M00_06View::ShowBadges() {
    const MissionBadge& waiting = _home->Badge.missions;
    _daily->Show(waiting.daily);
    _normal->Show(waiting.normal);
    _event->Show(waiting.event);
}

}  // namespace game
