#include "game/menu/friends/FriendCount.h"

namespace game {

void FriendCount::Wake() {
    const int most = _master->constants.FRIEND_MAX;
    _most->SetText("/ " + std::to_string(most));
    _friends->Status.Subscribe(this, [this, most](const RecordPtr<FriendsStatus>& status) {
        const int count = status->friendCount;
        _count->SetText(count < most ? std::to_string(count)
                                     : _texts->GetText("UI_COLOR_NEGATIVE", TextArguments{count}));
    });
}

}  // namespace game
