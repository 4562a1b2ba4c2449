#include "game/menu/parts/DeckPicker.h"

namespace game {

void DeckPicker::Show() {
    if (_tabs.GetData().empty()) {
        std::vector<DeckTabData> tabs;
        for (int deckNo = 1; deckNo <= _deck->GetCount(); ++deckNo) tabs.push_back({deckNo});
        _tabs.SetCellData(std::move(tabs));
    }
    for (DeckTabData& tab : _tabs.GetData()) tab.isSelected = tab.deckNo == _deck->GetNo();
    _tabs.UpdateCellView();
    _tabs.JumpTo([](const DeckTabData& tab) { return tab.isSelected; }, {.viewOffset = 0.5f, .cellOffset = 0.5f});
    _name->SetText(_deck->GetName());
}

void DeckPicker::Choose(int deckNo) {
    _deck->Choose(deckNo);
    Show();
    Changed();
}

}  // namespace game
