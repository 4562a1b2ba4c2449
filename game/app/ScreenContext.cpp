#include "game/app/ScreenContext.h"

#include "game/app/InputBlocker.h"
#include "game/app/ScreenFade.h"
#include "game/master/TextTable.h"

namespace game {

void ScreenContext::Reset() {
    static_cast<NavigationState&>(*this) = NavigationState();
    IsTransitionLocked = false;
    if (StringTable) StringTable->Clear();
    ScreenFade = {};
    InputBlocker = {};
}

}  // namespace game
