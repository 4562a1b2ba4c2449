#include "game/menu/parts/CardListView.h"

namespace game {

Task<> CardListView::Start() {
    _head->Turned.Subscribe(this, [this] { RefreshList(); });
    return SceneView::Start();
}

Task<> CardListView::PlatformOnFocus(bool) {
    RefreshList();
    return {};
}

void CardListView::RefreshList() {
    const CardSortState& state = _head->GetState();
    std::vector<CardIconCellData> cells = BuildCells(state);
    _head->Show(GetSortKeyLabel(state), cells.size(), CountAll());
    _empty->SetActive(cells.empty());
    _cards.SetCellData(std::move(cells), false);
}

}  // namespace game
