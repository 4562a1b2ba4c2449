#include "game/menu/parts/CardUI.h"

namespace game {

void CardUI::ShowCard(const DeckCardStatus& card) {
    Show(card.cardId, card.rank, _texts->GetText("UI_TEXT_CARD_LEVEL", TextArguments{card.level}));
    const bool isThere = !Id().empty();
    GetObject().SetActive(true);
    _card->SetActive(isThere);
    _empty->SetActive(!isThere);
    _power->SetText(*Format("{0:#,0}", _player->GetCardPower(card.cardId, card.level)));
    _skill->SetText(SkillText(card));
    _friend->SetActive(isThere && card.friendType == ConstantList::FRIEND_TYPE_FRIEND);
    _guest->SetActive(isThere && card.friendType == ConstantList::FRIEND_TYPE_GUEST);
}

std::string CardUI::SkillText(const DeckCardStatus& card) const {
    const auto row = _master->cards.GetById(card.cardId);
    const auto skill = row ? _master->skills.GetById(row->skill_id) : nullptr;
    const auto status = skill ? _master->skillStatuses.GetByGroupId(skill->status_id, card.skillLevel) : nullptr;
    return status ? _texts->GetText(status->status_text_s) : "";
}

}  // namespace game
