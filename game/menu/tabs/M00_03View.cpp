#include "game/menu/tabs/M00_03View.h"

#include "game/menu/parts/HomeVisit.h"

namespace game {

Task<> M00_03View::PlatformOnFocus(bool) {
    _statusHeader->ShowAfterFirstRun();
    _homeIsShown.End();  // a reset of the context forgets its watchers
    _homeIsShown = _shared->Of<HomeVisit>().isUiVisible.Subscribe(
        this, [this](bool isShown) { _slide->PlayAnim(isShown ? "In" : "Out"); });
    return {};
}

}  // namespace game
