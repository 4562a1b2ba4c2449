#include "game/menu/decks/M07_02View.h"

namespace game {

Task<> M07_02View::Start() {
    _picker->Changed.Subscribe(this, [this] { Refresh(); });
    return SceneView::Start();
}

Task<> M07_02View::PlatformOnFocus(bool) {
    _picker->Show();
    Refresh();
    return {};
}

void M07_02View::Refresh() {
    const std::vector<DeckCardStatus> cards = _model->GetCards();
    for (size_t i = 0; i < cards.size(); ++i) _cards[i]->ShowCard(cards[i]);
    _leader->Show(cards.front().cardId);
    _power->Show(_model->GetPower());
    _buttonReset->SetInteractable(_model->CanDeleteDeck());
}

Task<> M07_02View::OnClickReset() {
    co_await _model->DeleteDeckAsync();
    Refresh();
}

}  // namespace game
