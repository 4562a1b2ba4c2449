#include "game/menu/parts/CardCellView.h"

namespace game {

std::vector<CardIconCellData> CardIconCellData::Build(const Records<Card>& cards,
                                                      const std::vector<std::string>& labels) {
    std::vector<CardIconCellData> cells;
    for (const auto& card : cards) {
        const std::string label = cells.size() < labels.size() ? labels[cells.size()] : "";
        cells.push_back({card->cardId, card->level, card->rank, card->skillLevel, label});
    }
    return cells;
}

void CardCellView::UpdateCellView() {
    _card->Show(Data().cardId, Data().rank, Data().isAtLimit ? "" : Data().sortLabel);
    _atLimit->SetText(Data().isAtLimit ? Data().sortLabel : "");
    _card->LeaveFoot(!Data().sortLabel.empty());
    _inDeck->SetActive(Data().isInDeck);
    _disabled->SetActive(Data().isDisabled);
    _notObtained->SetActive(Data().isNotObtained);
    _limitBreak->SetActive(Data().isLimitBreakReady);
}

}  // namespace game
