// Around a card's picture that stands by itself: what its buttons call may take the card's id.
//
//   <Object add="CardSubject"><CardIcon field="_card" hold="OnHoldCard"/></Object>      void OnHoldCard(const std::string& cardId)
#pragma once

#include "engine/ui/Button.h"
#include "game/menu/parts/CardIcon.h"

namespace game {

class CardSubject : public Component, public ButtonSubject {
    Ref<CardIcon> _card;
    FIELDS(CardSubject, (), _card)

    std::any Subject() const override { return _card->Id(); }
};

}  // namespace game
