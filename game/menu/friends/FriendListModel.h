// The player's friends, and who waits for an answer: requests in both directions.
#pragma once

#include "game/menu/parts/CardPresenter.h"
#include "game/player/FriendApiService.h"

namespace game {

struct FriendCellData {
    uint64_t playerId = 0;
    std::string name, cardId, cardLevel;
    std::string about;  // how strong the card is that they lend, and when they were here
    int cardRank = 0;
    std::array<std::string, 3> titleIds;
    std::string friendType;
    bool isNew = false;
    std::optional<DateTime> lastLogin, friendedAt;
};

class FriendListModel : public CardPresenter {
  public:
    Task<bool> LoadAsync(bool pending);
    // Who was here last stands first; of the requests the newest.
    std::vector<FriendCellData> BuildRows(bool pending) const;

    // Looks at a player: the profile, or the card that they lend.
    Task<> OpenProfileAsync(FriendCellData friendly);
    Task<> OpenCardAsync(FriendCellData friendly);

    // Asks twice.
    Task<> RemoveAsync(uint64_t playerId);
    Task<> CancelRequestAsync(uint64_t playerId);
    Task<> ApproveAsync(uint64_t playerId);
    Task<> RejectAsync(uint64_t playerId);

  private:
    std::string Describe(const Friend& other) const;
    // After a failure the list is out of date: somebody is gone, or has answered.
    Task<bool> Settle(Task<bool> request, bool pending);
    Task<bool> FetchProfile(const FriendCellData& friendly);

    Inject<FriendApiService> _friends;
    Inject<ApiCallExecutor> _api;
    Inject<PlayerDataService> _player;
};

}  // namespace game
