#include "game/menu/options/HomeCardCell.h"

namespace game {

void HomeCardCell::UpdateCellView() {
    const HomeCardData& card = Data();
    _card->Show(card.cardId, card.rank, _model->GetText("UI_TEXT_CARD_LEVEL", TextArguments{card.level}));
    _isThere->SetActive(card.place > 0);
    _place->SetText(_model->GetText("UI_TEXT_HOME_PLACE", TextArguments{card.place}));
    _disabled->SetActive(card.isDisabled);
}

}  // namespace game
