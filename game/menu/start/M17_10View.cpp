#include "game/menu/start/M17_10View.h"

#include "engine/ui/BusyButton.h"

namespace game {

void M17_10View::ShowArtist() {
    ArtistProfileView::ShowArtist();
    _cardIcon->Show(_favorite->TutorialCardId(), 0);
    const auto card = _model->GetMasterSubSystem().cards.GetById(_favorite->TutorialCardId());
    _textCard->SetText(card ? _model->GetText(card->name) : "");
    _favorite->PlayUnitBgm();
}

Task<> M17_10View::OnClickOK() {
    const BusyButton busy(*_buttonOK);
    if (!co_await _favorite->ChooseAsync()) co_return;
    co_await OpenByItself("M60_03");  // the card
    co_await WaitUntilSeen();
    co_await _favorite->GoToFirstDrawAsync();
}

}  // namespace game
