// What screens with rewards have in common: the popup that shows what came, what a mission gives and until when,
// and which rows come first.
//
//   if (const SceneId popup = _rewards->GetGainedObjectsPopupScene(); !popup.IsNone()) NavigateAsync(popup);
//   std::ranges::sort(rows, MenuRewardService::CompareMissionRows);
#pragma once

#include "game/app/SharedValues.h"
#include "game/player/MissionApiService.h"
#include "game/player/PlayerDataService.h"

namespace game {

class MenuRewardService {
  public:
    // For PlayerDataService::GainedObjects; none when nothing came.
    SceneId GetGainedObjectsPopupScene() const;

    // What a reward holds: a group several things, all others themselves.
    std::vector<GainedObject> BuildRewardRows(const std::string& type, const std::string& id, int count) const;
    std::vector<GainedObject> BuildMissionRewardRows(const RowPtr<MissionEntity>& mission) const;
    // "3 d left"; empty for a mission without an end.
    std::string GetMissionDeadlineText(const Mission& mission) const;
    // Of the chosen artist.
    bool HasUnreceivedRankReward() const;

    // Whether the first one stands above the second: what can be received now, then what is under way, then what has
    // been received. Rows are anything with progress, target, sort and isReceived.
    static constexpr auto CompareMissionRows = [](const auto& a, const auto& b) {
        const auto place = [](const auto& row) {
            return std::tuple(row.isReceived, row.progress < row.target, row.sort, row.target);
        };
        return place(a) < place(b);
    };
    static constexpr auto CompareOrderRows = CompareMissionRows;

  private:
    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    Inject<SharedValues> _shared;
};

}  // namespace game
