#include "game/menu/parts/CardUI.h"

namespace game {

void CardUI::ShowCard(const DeckCardStatus& card) {
    Show(card.cardId, card.rank, _texts->GetText("UI_TEXT_CARD_LEVEL", TextArguments{card.level}));
    const bool isThere = !Id().empty();
    GetObject().SetActive(true);
    _card->SetActive(isThere);
    _empty->SetActive(!isThere);
    _power->SetText(*Format("{0:#,0}", _player->GetCardPower(card.cardId, card.level)));
    _skill->SetText(_skills->Describe(card).summary);
    const bool isFriend = card.friendType == ConstantList::FRIEND_TYPE_FRIEND;
    _friend->SetActive(isThere && isFriend);
    _guest->SetActive(isThere && !isFriend && !card.friendType.empty());  // also who has only been asked
}

}  // namespace game
