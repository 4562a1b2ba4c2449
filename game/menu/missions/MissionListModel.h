// The missions of a category, and the ways to fulfil them: on another screen, with a clip, by a survey.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/device/RewardedAd.h"
#include "game/menu/missions/MissionCellData.h"
#include "game/menu/parts/MenuRewardService.h"

namespace game {

class MissionListModel : public ScreenPresenter {
  public:
    // All that follows is about the category that was loaded last.
    Task<bool> LoadMissionsAsync(std::string category);
    // What can be received comes first.
    std::vector<MissionCellData> BuildMissionList() const;

    Task<bool> ReceiveMissionAsync(std::string id);
    Task<bool> ReceiveAllAsync();
    // Shows what came last, if anything did.
    void ShowRewards();

    Task<> JumpAsync(SceneId scene);
    // Whether its reward has been received. The player has been told why not.
    Task<bool> PlayVideoAdMissionAsync(MissionCellData mission, CancelToken screen);
    // The survey opens in the browser, unless it has closed meanwhile. The missions are loaded anew.
    Task<> OpenSurveyAsync(MissionCellData survey);

  private:
    MissionCellData BuildCell(const Mission& mission, const RowPtr<MissionEntity>& row) const;
    // After a refusal the missions are loaded anew: one is over, or was received elsewhere.
    Task<bool> Settle(Task<bool> request);
    Task<bool> WatchAsync(std::string unitId, CancelToken screen);
    Task<> CancelWhenAsked(CancelSource loading);

    Inject<MissionApiService> _missions;
    Inject<MenuRewardService> _rewards;
    Inject<ExternalLinkHelper> _links;
    Inject<Adverts> _adverts;
    Inject<ApiCallExecutor> _api;
    std::string _category;
};

}  // namespace game
