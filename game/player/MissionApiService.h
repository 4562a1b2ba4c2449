// Missions of one category at a time, and their rewards. The home badges follow.
#pragma once

#include "game/AnalyticsEventSender.h"
#include "game/player/PlayerDataService.h"

namespace game {

class HomeApiService;

// How far the player is with a mission of the master data.
struct Mission {
    int progress = 0;
    std::string progressedAt;
    std::string receivedAt;  // empty until the reward is claimed
    uint64_t playerId = 0;
    std::string missionId;
    std::string createdAt, updatedAt, deadline;
    const std::string& Key() const { return missionId; }
    FIELDS(Mission, (), progress, progressedAt, receivedAt, playerId, missionId, createdAt, updatedAt, deadline)
};

class MissionApiService : public FeatureService {
  public:
    Records<Mission> Missions;  // of the category asked for last

    // isReceived: keeps missions whose reward has been claimed in the list.
    Task<bool> GetMissionsAsync(std::string category, bool isReceived);
    Task<bool> ReceiveMissionRewardAsync(std::string missionId, bool isReceived);
    Task<bool> ReceiveAllMissionRewardsAsync(std::string category, bool isReceived);
    // For what only the game can see, such as a video watched to its end.
    Task<bool> ReportMissionAchievedAsync(std::string missionId);

  private:
    void MergeMissions(const Records<Mission>& missions, bool isReceived);
    HandleError ExplainRefusal();

    Inject<PlayerDataService> _player;
    Inject<HomeApiService> _home;
    Inject<MasterSubSystem> _master;
    Inject<AnalyticsEventSender> _analytics;
};

}  // namespace game
