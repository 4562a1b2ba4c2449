// The missions of a category, and the ways to fulfil them: on another screen, with a clip, by a survey.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/device/RewardedAd.h"
#include "game/menu/missions/MissionCellData.h"
#include "game/menu/parts/MenuRewardService.h"

namespace game {

class MissionListModel : public ScreenPresenter {
  public:
    Task<bool> LoadMissionsAsync(std::string category) {
        return _missions->GetMissionsAsync(std::move(category), true);
    }
    // Of the category that was loaded last: what can be received comes first.
    std::vector<MissionCellData> BuildMissionList() const;

    Task<bool> ReceiveMissionAsync(std::string id) { return _missions->ReceiveMissionRewardAsync(std::move(id), true); }
    Task<bool> ReceiveAllAsync(std::string category) {
        return _missions->ReceiveAllMissionRewardsAsync(std::move(category), true);
    }
    // Shows what came last, if anything did.
    void ShowRewards();

    Task<> JumpAsync(SceneId scene);
    // Whether its reward has been received. The player has been told why not.
    Task<bool> PlayVideoAdMissionAsync(MissionCellData mission, CancelToken screen);
    // The survey opens in the browser, unless it has closed meanwhile. The missions are loaded anew.
    Task<> OpenSurveyAsync(MissionCellData survey, std::string category);

  private:
    MissionCellData BuildCell(const Mission& mission, const RowPtr<MissionEntity>& row) const;
    Task<bool> WatchAsync(std::string unitId, CancelToken screen);
    Task<> CancelWhenAsked(CancelSource loading);

    Inject<MissionApiService> _missions;
    Inject<MenuRewardService> _rewards;
    Inject<ExternalLinkHelper> _links;
    Inject<Adverts> _adverts;
};

}  // namespace game
