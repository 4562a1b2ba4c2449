// What a profile tells about the player, or about whom they have looked up last, and what the player may change in it.
#pragma once

#include "game/menu/parts/CardPresenter.h"
#include "game/player/FriendApiService.h"

namespace game {

struct ProfileCard {
    std::string id;
    int level = 0, rank = 0;
};

struct Profile {
    uint64_t playerId = 0;
    std::string name, comment;
    ProfileCard mainCard, supportCard;
    std::array<std::string, 3> titleIds;
    int loginDays = 0;  // only the player's own are known
};

// Lives of one difficulty.
struct LiveCounts {
    uint32_t cleared = 0, fullCombos = 0;
    bool operator==(const LiveCounts&) const = default;
};

class ProfileModel : public CardPresenter {
  public:
    Profile GetOwn() const;
    Profile GetOther() const;
    std::string GetLastLogin() const;              // of the other
    std::array<LiveCounts, 4> CountLives() const;  // from the easiest

    // False, and the player has been told why, when the server doesn't take it.
    Task<bool> ChangeNameAsync(std::string name);
    Task<bool> ChangeCommentAsync(std::string comment);

    void OpenTitleSelection(int slot);
    void OpenDecks();

  private:
    ProfileCard FindOwnCard(const std::string& cardId) const;

    Inject<PlayerDataService> _player;
    Inject<FriendApiService> _friends;
};

}  // namespace game
