#include "game/menu/cards/M08_16View.h"

namespace game {

Task<> M08_16View::PlatformOnFocus(bool) {
    _model->Load();
    const DeckCardStatus& shown = _model->Shown();
    for (const auto& card : _cards) card->Show(shown.cardId, shown.rank);
    _cardName->SetText(_model->GetCardName());
    _characterName->SetText(_model->GetCharacterName() + "   ·   " + _model->GetUnitName());
    ShowFrames(false);
    _footer->SetActive(false);
    return {};
}

}  // namespace game
