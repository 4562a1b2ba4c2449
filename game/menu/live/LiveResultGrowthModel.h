// What a live has paid, and how the cards that played have grown by it.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/FriendApiService.h"
#include "game/player/LiveApiService.h"
#include "game/rules/EventBonusService.h"

namespace game {

// A card before and after the live. One without an id: there was none, or nothing is known of it.
struct ResultCardGrowth {
    std::string cardId;
    int rank = 0;
    int levelBefore = 0, level = 0;
    int maxLevel = 0;  // 0: it doesn't grow, as it belongs to the supporter
    int expBefore = 0, expAfter = 0;

    bool CanGrow() const { return levelBefore < maxLevel; }
};

// Where a card stands on its way to the next level.
struct CardExpProgress {
    int level = 0;
    int expToNext = 0;  // 0: there is no next one
    float rate = 1;
};

class LiveResultGrowthModel : public ScreenPresenter {
  public:
    const LiveSessionRecord& Record() const { return *_liveSession; }

    // ---- What it has paid: all multiplied by the live tickets used
    int GetConsumedTickets() const { return _live->LastFinishResponse->result.consumedLiveTicket; }
    int GetRewardMultiplier() const { return std::max(GetConsumedTickets() + 1, 1); }
    int GetLeaderExp() const { return _live->LastFinishResponse->result.experience.leaderExp; }
    int GetMemberExp() const { return _live->LastFinishResponse->result.experience.memberExp; }
    const std::vector<GainedObject>& GetGainedObjects() const { return _live->LastFinishResponse->gainedObjects; }

    // ---- Cards: the deck's four, then the supporter's
    std::vector<ResultCardGrowth> BuildResultCards() const;
    CardExpProgress GetExpProgress(const ResultCardGrowth& card, int exp) const;

    // Who has lent a card and isn't a friend yet, nor asked to be one.
    bool CanAskSupporter() const {
        const uint64_t id = _live->FinishSupporter.id;
        return id != 0 && !IsSupporterFriend() && !Find(_friends->PendingFriends, id);
    }
    bool IsSupporterFriend() const { return _live->FinishSupporter.friendType == ConstantList::FRIEND_TYPE_FRIEND; }
    // For their page.
    Task<bool> FetchSupporterProfileAsync() {
        return _friends->GetFriendProfileAsync(_live->FinishSupporter.id, true);
    }

    // The event that has counted the live, also when it has ended since.
    RowPtr<EventEntity> FindEvent() const;

    // ---- Where it goes on
    // The result in that event; none for other songs.
    SceneId GetEventResultScene() const;
    SceneId GetMusicSelectScene() const { return Record().returnScene.IsNone() ? "M03_01" : Record().returnScene; }

  private:
    ResultCardGrowth BuildResultCard(const std::string& cardId) const;

    Inject<LiveSessionRecord> _liveSession;
    Inject<PlayerDataService> _player;
    Inject<LiveApiService> _live;
    Inject<FriendApiService> _friends;
    Inject<EventBonusService> _bonuses;
};

}  // namespace game
