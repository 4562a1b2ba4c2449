#include "game/menu/artists/ArtistOrdersView.h"

#include "engine/core/World.h"

namespace game {

Task<> ArtistOrdersView::Start() {
    _artist->Choice().SubscribeChanges(this, [this](const std::string&) {
        if (_model->IsCurrentScene(SceneId(GetScene().Name()))) Load();
    });
    return SceneView::Start();
}

Task<> ArtistOrdersView::PlatformOnFocus(bool isLoad) {
    if (isLoad) co_await Load();
    else CheckRankReward();
}

Task<> ArtistOrdersView::Load() {
    const bool isKnown = co_await _model->LoadAsync(_category);
    ShowOrders();
    if (isKnown) CheckRankReward();
    else _allClear->SetActive(false);
}

void ArtistOrdersView::ShowOrders() {
    _shown = _model->Build();
    _orders.SetCellData(_shown.rows, false);
    _buttonGetAll->SetInteractable(_shown.CanReceive());
    _allClear->SetActive(_shown.rows.empty());
    if (_groupOrder) ShowMonth();
}

void ArtistOrdersView::ShowMonth() {
    _groupOrder->GetObject().SetActive(_shown.group.has_value());
    if (_shown.group) _groupOrder->SetData(*_shown.group);
    const int rankUps = _model->CountRankUps(_shown.pendingExp);
    _pendingExp->SetText(_shown.pendingExp > 0
                             ? _model->GetText("UI_TEXT_M08_02_23_01", TextArguments{_shown.pendingExp})
                             : _model->GetText("UI_TEXT_M08_02_25"));
    _rankUps->SetText(_model->GetText("UI_TEXT_M08_02_24", TextArguments{rankUps}));
    _rankUpBalloon->SetActive(rankUps > 0);
    _boost->SetActive(_model->HasBoost());
}

// ---- Receiving

Task<> ArtistOrdersView::ShowGain(Vec3 from) {
    _panel->ShowGain(from);
    co_await Until([panel = _panel.Get()] { return !panel->IsShowingGain; }, DestroyToken());
}

Task<> ArtistOrdersView::OnClickReceive(ArtistOrderCellData order) {
    std::vector<ArtistOrder*> rows = _orders.GetCurrentCellViews();
    if (_groupOrder && _shown.group) rows.push_back(_groupOrder.Get());
    const auto pressed = std::ranges::find_if(rows, [&](const ArtistOrder* row) { return row->Shows(order); });
    const Vec3 from = pressed == rows.end() ? Vec3(0) : (*pressed)->PlaceOfReward();
    if (!co_await _model->ReceiveAsync(order)) co_return;
    co_await ShowGain(from);
    ShowOrders();
    CheckRankReward();
}

Task<> ArtistOrdersView::OnClickGetAll() {
    const Transform& button = _buttonGetAll->GetObject().transform;
    if (!co_await _model->ReceiveAllAsync()) co_return;
    co_await ShowGain(button.ToWorld(Vec3(button.Rect().Center(), 0)));
    ShowOrders();
    co_await _model->NavigateAsync("M08_17");  // closed, it leads on to a new rank
}

void ArtistOrdersView::CheckRankReward() {
    if (_celebration.IsDone() && _rewards->HasUnreceivedRankReward()) _celebration = CelebrateRank();
}

Task<> ArtistOrdersView::CelebrateRank() {
    co_await WaitUntilSeen();
    // Meanwhile the other tab may have received it, or another artist may have been chosen.
    if (!_rewards->HasUnreceivedRankReward() || !co_await _model->ReceiveRankRewardAsync()) co_return;
    const SceneId gained = _rewards->GetGainedObjectsPopupScene();
    co_await OpenByItself("M08_09");
    if (!gained.IsNone()) co_await OpenByItself(gained);
}

}  // namespace game
