#include "game/menu/parts/CardListHead.h"

#include "engine/core/World.h"

namespace game {

CardSortState& CardListHead::GetState() { return _lists->GetSortState(SceneId(GetScene().Name()), _defaultKey); }

void CardListHead::Show(const std::string& order, size_t shown, size_t all) {
    const CardSortState& state = GetState();
    _count->SetText(std::to_string(shown));
    _all->SetText(_screens->GetText("UI_TEXT_CARD_LIST_ALL", TextArguments{int(all)}));
    _order->SetText(order);
    _direction->SetIcon(state.isAscending ? "arrow_upward" : "arrow_downward");
    _isFiltered->SetActive(state.HasAnyFilter());
    const std::string off = _lists->DescribeFilter(state);
    _summary->SetText(_screens->GetText(off.empty() ? "UI_TEXT_CARD_LIST_BY" : "UI_TEXT_CARD_LIST_WITHOUT",
                                        TextArguments{order, off}));
}

void CardListHead::OnClickDirection() {
    CardSortState& state = GetState();
    state.isAscending = !state.isAscending;
    Turned.Raise();
}

}  // namespace game
