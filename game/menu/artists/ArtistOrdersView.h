// M08_02 and M08_18: what an artist wishes for this month, and at any time. What is received flies into the artist's
// rank; a new rank is celebrated at once and gives what it brings.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/artists/ArtistOrder.h"
#include "game/menu/artists/ArtistRankPanelModel.h"
#include "game/menu/parts/MenuRewardService.h"

namespace game {

class ArtistOrdersView : public ScreenView<ArtistOrdersModel> {
    std::string _category;
    EnhScrollerController<ArtistOrder> _orders;
    Ref<Button> _buttonGetAll;
    Ref<Object> _allClear;
    // ---- Only for those of the month
    Ref<ArtistOrder> _groupOrder;
    Ref<Text> _pendingExp, _rankUps;
    Ref<Object> _rankUpBalloon, _boost;
    FIELDS(ArtistOrdersView, (SceneView), _category, _orders, _buttonGetAll, _allClear, _groupOrder, _pendingExp,
           _rankUps, _rankUpBalloon, _boost)
    METHODS(ArtistOrdersView, SceneView, OnClickJump, OnClickReceive, OnClickGetAll, OnClickBoostInfo)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    Task<> Load();
    void ShowOrders();
    void ShowMonth();

    Task<> ShowGain(Vec3 from);
    // Receives what the artist gives for a new rank.
    void CheckRankReward();
    Task<> CelebrateRank();

    void OnClickJump(const ArtistOrderCellData& order) { _model->JumpAsync(order.jumpScene); }
    Task<> OnClickReceive(ArtistOrderCellData order);
    Task<> OnClickGetAll();
    void OnClickBoostInfo() { _model->ShowBoostInfo(); }

    Inject<ArtistRankPanelModel> _panel;
    Inject<SelectedArtist> _artist;
    Inject<MenuRewardService> _rewards;
    ArtistOrdersModel::Orders _shown;
    Task<> _celebration;
};

}  // namespace game
