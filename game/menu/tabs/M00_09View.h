// The tabs above the exchanges. The last one is there while the player has something to pay with at it.
#pragma once

#include "game/menu/tabs/ScreenTabsView.h"
#include "game/rules/ExchangeMenuService.h"

namespace game {

class M00_09View : public ScreenTabsView {
    Ref<Object> _limited;
    FIELDS(M00_09View, (ScreenTabsView), _limited)

    Task<> PlatformOnFocus(bool isLoad) override;

    Inject<ExchangeMenuService> _exchange;
};

}  // namespace game
