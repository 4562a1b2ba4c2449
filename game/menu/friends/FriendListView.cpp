#include "game/menu/friends/FriendListView.h"

namespace game {

Task<> FriendListView::PlatformOnFocus(bool isLoad) {
    if (!isLoad || co_await _model->LoadAsync(_pending)) Refresh();
}

void FriendListView::Refresh() {
    std::vector<FriendCellData> rows = _model->BuildRows(_pending);
    _empty->SetActive(rows.empty());
    _friends->GetObject().SetActive(!rows.empty());
    _friends.SetCellData(std::move(rows), false);
}

Task<> FriendListView::RefreshAfter(Task<> change) {
    co_await change;
    Refresh();
}

}  // namespace game
