#include "game/menu/friends/FriendSearchModel.h"

#include <charconv>

#include "game/Installer.h"
#include "game/menu/parts/ChosenPlayer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<FriendSearchModel>(); });

Task<> FriendSearchModel::SearchAsync(std::string playerId) {
    uint64_t id = 0;
    const char* end = playerId.data() + playerId.size();
    const auto [read, error] = std::from_chars(playerId.data(), end, id);
    if (error != std::errc() || read != end || id == uint64_t(_session->GetPlayerId())) {
        co_await ShowCommonDialogAsync("D06_03_01");
        co_return;
    }
    if (!co_await _friends->GetFriendProfileAsync(id, true)) co_return;
    _shared->Of<ChosenPlayer>().id = playerId;
    co_await NavigateAsync("M06_05");
}

void FriendSearchModel::Cancel() {
    _shared->Of<ChosenPlayer>().id.clear();
    BackAsync();
}

}  // namespace game
