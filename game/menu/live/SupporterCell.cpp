#include "game/menu/live/SupporterCell.h"

#include <cmath>

#include "game/menu/parts/BonusText.h"

namespace game {

void SupporterCell::UpdateCellView() {
    const SupporterCellData& supporter = Data();
    _card->Show(supporter.supportCardId, supporter.rank, supporter.sortLabel);
    _name->SetText(supporter.name);
    DeckCardStatus card(supporter.supportCardId, nullptr);
    card.skillLevel = supporter.skillLevel;
    _skill->SetText(_skills->Describe(card).summary);
    _power->SetText(*Format("{0:#,0}", supporter.power));
    _friend->SetActive(supporter.isFriend);
    _selected->SetActive(supporter.isSelected);

    const auto showBonus = [this](Object& row, Text& text, bool counts, double percent) {
        row.SetActive(counts);
        text.SetText(BonusText(*_model, std::round(percent)));
    };
    showBonus(*_eventBonusRow, *_eventBonus, _model->IsSongOfRanking(), supporter.eventPointBonus);
    showBonus(*_songBonusRow, *_songBonus, _model->IsSongOfChallenge(), supporter.songBonus);
}

}  // namespace game
