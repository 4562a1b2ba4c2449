#include "game/menu/live/M03_11View.h"

#include "engine/core/Log.h"
#include "engine/data/Format.h"
#include "game/menu/parts/BonusText.h"

namespace game {

void M03_11View::ShowStart() {
    _result = _model->BuildPoints();
    for (size_t i = 0; i < std::min(_cards.size(), _result.cards.size()); ++i) {
        _cards[i]->SetCard(_result.cards[i]);
        _cards[i]->ShowBonus(0);
    }
    const Supporter& supporter = _model->GetSupporter();
    const bool isFriend = supporter.friendType == ConstantList::FRIEND_TYPE_FRIEND;
    _friendTag->SetActive(isFriend);
    _guestTag->SetActive(!isFriend && supporter.id != 0);
    _ticket->SetActive(_result.tickets > 0);
    _useTickets->SetText(_model->GetText("UI_TEXT_M03_05_28", TextArguments{_result.tickets}));
    _magnification->SetText(Join("x", *Format("{0:0.##}", 1 + _result.ticketBonus)));
    _deckBonus->SetText("");
    _points->SetText("0");
}

void M03_11View::CountBonus(int card) {
    if (card < int(_cards.size())) {
        CountUp(0, _result.cards[size_t(card)].bonusRate,
                [each = _cards[size_t(card)]](int now) { each->ShowBonus(now); });
    } else {
        CountUp(0, _result.deckBonusRate, [this](int now) { _deckBonus->SetText(BonusText(*_model, now / 10.0)); });
    }
}

void M03_11View::CountPoints() {
    CountUp(0, _result.points, [this](int now) { _points->SetText(*Format("{0:#,0}", now)); });
}

void M03_11View::ShowEnd() {
    for (int card = 0; card <= int(_cards.size()); ++card) CountBonus(card);
    CountPoints();
}

}  // namespace game
