// Friends, and requests to become friends in both directions. The lists follow every change without being
// fetched again.
#pragma once

#include "game/player/PlayerDataService.h"

namespace game {

// Another player as this one sees them.
struct Friend {
    uint64_t id = 0;
    std::string name, lastLogin, profile;
    std::string mainCardId;
    int mainCardLevel = 0, mainCardRank = 0, mainCardSkillLevel = 0;
    std::string supportCardId;
    int supportCardLevel = 0, supportCardRank = 0, supportCardSkillLevel = 0;
    std::string titleId1, titleId2, titleId3;
    std::string friendType;  // "request": asked by this player; "approval": asks this player
    std::string friendedAt;
    bool isNew = false;
    bool isFriendFull = false;  // can't take more friends
    uint64_t Key() const { return id; }
    FIELDS(Friend, (), id, name, lastLogin, profile, mainCardId, mainCardLevel, mainCardRank, mainCardSkillLevel,
           supportCardId, supportCardLevel, supportCardRank, supportCardSkillLevel, titleId1, titleId2, titleId3,
           friendType, friendedAt, isNew, isFriendFull)
};

struct FriendsStatus {
    uint64_t id = 0;
    int friendCount = 0, requestCount = 0, approvalCount = 0;
    std::string createdAt, updatedAt;
    FIELDS(FriendsStatus, (), id, friendCount, requestCount, approvalCount, createdAt, updatedAt)
};

class FriendApiService : public FeatureService {
  public:
    Records<Friend> Friends, PendingFriends;
    Observable<RecordPtr<FriendsStatus>> Status{std::make_shared<FriendsStatus>()};

    // The profile looked at last.
    RecordPtr<Friend> CurrentFriend = std::make_shared<Friend>();
    Records<Character> CurrentFriendCharacters;
    RecordPtr<Character> FindFriendCharacter(std::string_view id) const { return Find(CurrentFriendCharacters, id); }

    Task<bool> GetFriendsAsync(bool pendingFriends);
    // showDialog: tells the player when there is nobody of that id.
    Task<bool> GetFriendProfileAsync(uint64_t friendId, bool showDialog);
    Task<bool> SendFriendRequestAsync(uint64_t friendId);
    Task<bool> CancelFriendRequestAsync(uint64_t friendId);
    Task<bool> ApproveFriendRequestAsync(uint64_t friendId);
    Task<bool> RejectFriendRequestAsync(uint64_t friendId);
    Task<bool> RemoveFriendAsync(uint64_t friendId);

  private:
    void PutByRelation(const RecordPtr<Friend>& other);
    void Remove(Records<Friend>& list, uint64_t friendId);
    void Count(const std::function<void()>& change);
    HandleError ExplainRelation();

    Inject<PlayerDataService> _player;
};

}  // namespace game
