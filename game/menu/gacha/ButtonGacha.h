// A button that draws: how many cards, what they cost, and how often it can still be done.
//
//   <DrawButton field="_buttonGachas" click="OnClickDraw"/>         void OnClickDraw(const DrawOffer& offer);
#pragma once

#include "engine/ui/Button.h"
#include "game/menu/gacha/DrawOffers.h"
#include "game/menu/parts/ItemIcon.h"

namespace game {

class ButtonGacha : public Component, public ButtonSubject {
  public:
    void Show(const DrawOffer& offer);
    void ShowNote(const std::string& note);  // empty: none

  private:
    std::vector<Ref<Text>> _textCount;  // offered and used up
    Ref<Text> _textCost, _textNote, _textLimit;
    Ref<ItemIcon> _icon;
    Ref<Object> _offered, _limit, _note;
    FIELDS(ButtonGacha, (), _textCount, _textCost, _textNote, _textLimit, _icon, _offered, _limit, _note)

    std::any Subject() const override { return _offer; }
    std::string NoteFor(const GachaDetailEntity& way) const;

    Inject<MasterUtility> _texts;
    DrawOffer _offer;
};

}  // namespace game
