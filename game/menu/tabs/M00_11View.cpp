#include "game/menu/tabs/M00_11View.h"

#include "game/master/MasterSubSystem.h"

namespace game {

void M00_11View::Wake() {
    const int most = _model->GetMasterSubSystem().constants.FRIEND_MAX;
    _most->SetText("/ " + std::to_string(most));
    _friends->Status.Subscribe(this, [this, most](const RecordPtr<FriendsStatus>& status) {
        const int count = status->friendCount;
        _count->SetText(count < most ? std::to_string(count)
                                     : _model->GetText("UI_COLOR_NEGATIVE", TextArguments{count}));
    });
}

}  // namespace game
