#include "game/menu/tabs/M00_11View.h"

namespace game {

void M00_11View::Wake() {
    _friends->Status.Subscribe(
        this, [this](const RecordPtr<FriendsStatus>& status) { _requests->Show(status->approvalCount); });
}

}  // namespace game
