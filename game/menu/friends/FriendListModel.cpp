#include "game/menu/friends/FriendListModel.h"

#include "engine/text/Markup.h"
#include "game/Installer.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<FriendListModel>(); });

Task<bool> FriendListModel::LoadAsync(bool pending) { return _friends->GetFriendsAsync(pending); }

std::string FriendListModel::Describe(const Friend& other) const {
    const std::string power = *Format("{0:#,0}", _player->GetCardPower(other.supportCardId, other.supportCardLevel));
    const auto last = DateTime::Parse(other.lastLogin);
    if (!last) return GetText("UI_TEXT_FRIEND_POWER", TextArguments{power});
    const auto day = [](const DateTime& moment) { return std::chrono::sys_days(moment.ToLocal().Date()); };
    const int days = std::max(int((day(GameUtility::GetNow()) - day(*last)).count()), 0);
    const char* when = days == 0 ? "UI_TEXT_SEEN_TODAY" : days == 1 ? "UI_TEXT_SEEN_YESTERDAY" : "UI_TEXT_SEEN_DAYS";
    return GetText("UI_TEXT_FRIEND_POWER", TextArguments{power}) + "   ·   " + GetText(when, TextArguments{days});
}

std::vector<FriendCellData> FriendListModel::BuildRows(bool pending) const {
    std::vector<FriendCellData> rows;
    for (const auto& each : pending ? _friends->PendingFriends : _friends->Friends)
        rows.push_back({.playerId = each->id,
                        .name = each->name,
                        .cardId = each->supportCardId,
                        .cardLevel = GetText("UI_TEXT_CARD_LEVEL", TextArguments{each->supportCardLevel}),
                        .about = Describe(*each),
                        .cardRank = each->supportCardRank,
                        .titleIds = {each->titleId1, each->titleId2, each->titleId3},
                        .friendType = pending ? each->friendType : std::string(ConstantList::FRIEND_TYPE_FRIEND),
                        .isNew = pending && each->isNew,
                        .lastLogin = DateTime::Parse(each->lastLogin),
                        .friendedAt = DateTime::Parse(each->friendedAt)});
    std::ranges::stable_sort(rows, std::greater(), [pending](const FriendCellData& row) {
        return std::pair(pending ? std::nullopt : row.lastLogin, row.friendedAt);
    });
    return rows;
}

Task<bool> FriendListModel::Settle(Task<bool> request, bool pending) {
    if (co_await request) co_return true;
    if (!_api->CommonErrorHandled) co_await _friends->GetFriendsAsync(pending);
    co_return false;
}

Task<bool> FriendListModel::FetchProfile(const FriendCellData& friendly) {
    const bool pending = friendly.friendType != ConstantList::FRIEND_TYPE_FRIEND;
    return Settle(_friends->GetFriendProfileAsync(friendly.playerId, false), pending);
}

Task<> FriendListModel::OpenProfileAsync(FriendCellData friendly) {
    if (co_await FetchProfile(friendly)) co_await NavigateAsync("M06_04");
}

Task<> FriendListModel::OpenCardAsync(FriendCellData friendly) {
    if (co_await FetchProfile(friendly))
        OpenCard(_friends->CurrentFriend->supportCardId, "M08_08", CardDetailOrigin::OtherUser);
}

Task<> FriendListModel::RemoveAsync(uint64_t playerId) {
    constexpr int yes = 2;
    const auto leaving = Find(_friends->Friends, playerId);
    if (co_await ShowCommonDialogAsync("D06_01_01", {leaving ? AsPlainText(leaving->name) : ""}) != yes) co_return;
    if (co_await ShowCommonDialogAsync("D06_01_02") != yes) co_return;
    if (co_await Settle(_friends->RemoveFriendAsync(playerId), false)) co_await ShowCommonDialogAsync("D06_01_03");
}

Task<> FriendListModel::CancelRequestAsync(uint64_t playerId) {
    co_await Settle(_friends->CancelFriendRequestAsync(playerId), true);
}
Task<> FriendListModel::ApproveAsync(uint64_t playerId) {
    co_await Settle(_friends->ApproveFriendRequestAsync(playerId), true);
}
Task<> FriendListModel::RejectAsync(uint64_t playerId) {
    co_await Settle(_friends->RejectFriendRequestAsync(playerId), true);
}

}  // namespace game
