#include "game/menu/cards/M08_11View.h"

namespace game {

Task<> M08_11View::PlatformOnFocus(bool) {
    _model->Load();
    _cardIcon->Show(_model->Shown().cardId, _model->TopRank());
    _cardName->SetText(_model->GetCardName());
    _characterName->SetText(_model->GetCharacterName());
    _wayOfGetting->SetText(_model->GetWayOfGetting());
    return {};
}

}  // namespace game
