// What a song gives once for each rank, and once for each combo at one of its levels.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/LiveApiService.h"

namespace game {

struct MusicRewardData {
    GainedObject reward;
    std::string condition;  // what earns it
    bool isAchieved = false;
    bool isNew = false;  // by the live that has just ended
};

// Who opens them.
struct SongRewards {
    bool areFromLive = false;
};

// Of the song and level in the live's record.
class MusicRewardsModel : public ScreenPresenter {
  public:
    const LiveSessionRecord& Record() const { return *_liveSession; }
    GameRank GetBestRank() const { return GameRank(_player->GetBestRank(Record().musicId)); }
    int GetMaxCombo() const;  // 0: never played at this level

    std::vector<MusicRewardData> BuildRankRewards() const;
    std::vector<MusicRewardData> BuildComboRewards() const;

    // Opened by a result, to show what is new.
    bool IsFromLiveResult() const { return _shared->Of<SongRewards>().areFromLive; }
    void ForgetLiveResult() { _shared->Of<SongRewards>().areFromLive = false; }

  private:
    MusicRewardData BuildReward(const std::string& missionId, std::string condition, int threshold, int reached,
                                int before) const;
    // The best one before the last live, at any level.
    int GetPreviousRank() const;

    Inject<LiveSessionRecord> _liveSession;
    Inject<PlayerDataService> _player;
    Inject<LiveApiService> _live;
};

}  // namespace game
