#include "game/menu/friends/PlayerDetailModel.h"

#include "game/Installer.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/menu/parts/ChosenPlayer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<PlayerDetailModel>(); });

Task<> PlayerDetailModel::LoadAsync() {
    // Requests that are fetched count as seen, and the pages of friends have just asked.
    if (GetLayerSceneId(0) == "M03_03") co_await _friends->GetFriendsAsync(false);
}

std::string PlayerDetailModel::GetStatusMessage() const {
    const Friend& player = GetPlayer();
    const std::pair<bool, const char*> reasons[] = {
        {player.friendType == ConstantList::FRIEND_TYPE_FRIEND, "UI_TEXT_M06_05_15"},
        {player.friendType == ConstantList::FRIEND_TYPE_APPROVAL, "UI_TEXT_M06_05_16"},
        {player.friendType == ConstantList::FRIEND_TYPE_REQUEST, "UI_TEXT_M06_05_17"},
        {_friends->Status.Get()->friendCount >= _master->constants.FRIEND_MAX, "UI_TEXT_M06_05_14"},
        {player.isFriendFull, "UI_TEXT_M06_05_12"}};
    const auto reason = std::ranges::find(reasons, true, &std::pair<bool, const char*>::first);
    return reason == std::end(reasons) ? "" : GetText(reason->second);
}

Task<> PlayerDetailModel::SendRequestAsync() {
    const bool isSent = co_await _friends->SendFriendRequestAsync(GetPlayer().id);
    if (isSent) _shared->Of<ChosenPlayer>().id.clear();
    co_await CloseLayerAsync();
    if (isSent) co_await ShowCommonDialogAsync("D06_05_01");
}

void PlayerDetailModel::OpenSupportCard() {
    OpenCard(GetPlayer().supportCardId, "M08_08", CardDetailOrigin::OtherUser);
}

}  // namespace game
