// M06_01 and M06_02: the player's friends, and the requests in both directions.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/friends/FriendCell.h"
#include "game/menu/parts/RewardDetails.h"

namespace game {

class FriendListView : public ScreenView<FriendListModel> {
    bool _pending = false;  // lists the requests
    EnhScrollerController<FriendCell> _friends;
    Ref<Object> _empty;
    FIELDS(FriendListView, (SceneView), _pending, _friends, _empty)
    METHODS(FriendListView, SceneView, OnClickFriend, OnHoldCard, OnHoldTitle, OnClickRemove, OnClickCancel,
            OnClickAccept, OnClickDecline, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void Refresh();
    // The list shows what has come of it.
    Task<> RefreshAfter(Task<> change);

    void OnClickFriend(const FriendCellData& other) { RefreshAfter(_model->OpenProfileAsync(other)); }
    void OnHoldCard(const FriendCellData& other) { RefreshAfter(_model->OpenCardAsync(other)); }
    void OnHoldTitle(const TitlePlace& place) { _details->Open("title", place.titleId); }
    void OnClickRemove(const FriendCellData& other) { RefreshAfter(_model->RemoveAsync(other.playerId)); }
    void OnClickCancel(const FriendCellData& other) { RefreshAfter(_model->CancelRequestAsync(other.playerId)); }
    void OnClickAccept(const FriendCellData& other) { RefreshAfter(_model->ApproveAsync(other.playerId)); }
    void OnClickDecline(const FriendCellData& other) { RefreshAfter(_model->RejectAsync(other.playerId)); }
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }

    Inject<RewardDetails> _details;
};

}  // namespace game
