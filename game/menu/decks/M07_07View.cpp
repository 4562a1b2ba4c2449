#include "game/menu/decks/M07_07View.h"

namespace game {

Task<> M07_07View::PlatformOnFocus(bool) {
    _model->Refresh();
    const CardSwapPreviewModel::Side current = _model->GetCurrent(), next = _model->GetNext();
    Show(0, current, current);
    Show(1, next, current);
    return {};
}

void M07_07View::Show(size_t place, const CardSwapPreviewModel::Side& side, const CardSwapPreviewModel::Side& other) {
    const DeckCardStatus& card = side.card;
    _cards[place]->Show(card.cardId, card.rank, _model->GetText("UI_TEXT_CARD_LEVEL", TextArguments{card.level}));
    _leaders[place]->SetActive(_model->IsForLeader());
    _deckPowers[place]->SetText(Compare(side.deckPower, other.deckPower));
    _powers[place]->SetText(Compare(side.power, other.power));
    _skillLevels[place]->SetText(_model->GetText("UI_TEXT_CARD_SKILLLEVEL", TextArguments{card.skillLevel}));
    _skillNames[place]->SetText(side.skill.name);
    _skillDetails[place]->SetText(side.skill.detail);
}

std::string M07_07View::Compare(int power, int other) const {
    const std::string text = *Format("{0:#,0}", power);
    if (power == other) return text;
    return _model->GetText(power > other ? "UI_COLOR_POSITIVE" : "UI_COLOR_NEGATIVE", TextArguments{text});
}

void M07_07View::OnClickChange() {
    _model->Confirm();
    _model->BackAsync();
}

}  // namespace game
