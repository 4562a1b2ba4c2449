#include "game/menu/parts/DeckPicker.h"

namespace game {

void DeckPicker::Show() {
    if (_tabs.GetData().empty()) {
        std::vector<DeckTabData> tabs;
        for (int deckNo = 1; deckNo <= _deck->GetCount(); ++deckNo) tabs.push_back({deckNo});
        _tabs.SetCellData(std::move(tabs));
    }
    _isOutOfSight = true;
    ShowChosen();
}

void DeckPicker::ShowChosen() {
    for (DeckTabData& tab : _tabs.GetData()) tab.isSelected = tab.deckNo == _deck->GetNo();
    _tabs.UpdateCellView();
    _name->SetText(_deck->GetName());
}

// The list has its width only once the screen has been laid out.
void DeckPicker::Update() {
    const float width = _tabs->GetObject().transform.Size().x;
    if (width != _width) FitTabs(width);
    if (_isOutOfSight && width > 0) ScrollToChosen(0);
}

// Wider than their template by what it takes to see only whole ones.
void DeckPicker::FitTabs(float width) {
    const float narrowest = _tabs->Template(0).GetObject().transform.SizeDelta().x;
    _width = width;
    _tabsInView = std::max(int(width / narrowest), 1);
    for (DeckTabData& tab : _tabs.GetData()) tab.cellSize = width / float(_tabsInView);
    _tabs->RefreshSizes();
    _isOutOfSight = true;
}

void DeckPicker::ScrollToChosen(float seconds) {
    _isOutOfSight = false;
    _tabs.JumpTo(&DeckTabData::isSelected,
                 {.viewOffset = float(_tabsInView / 2) / float(_tabsInView), .seconds = seconds});
}

void DeckPicker::Choose(int deckNo) {
    _deck->Choose(deckNo);
    ShowChosen();
    Changed();
}

void DeckPicker::Turn(int by) {
    Choose(_deck->GetNo() + by);
    ScrollToChosen(0.2f);
}

}  // namespace game
