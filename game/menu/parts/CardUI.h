// A place of a deck: its card as a tall picture, or an empty place. The methods that its buttons call may take the
// number of the place.
//
//   <DeckSlice field="_cards" place="1" click="OnClickCard"/>        void OnClickCard(int place);
#pragma once

#include "engine/ui/Button.h"
#include "game/menu/parts/CardIcon.h"
#include "game/player/PlayerDataService.h"
#include "game/rules/CardSkills.h"

namespace game {

class CardUI : public CardIcon, public ButtonSubject {
  public:
    void ShowCard(const DeckCardStatus& card);
    void Select(bool isSelected) { _selected->SetActive(isSelected); }

  private:
    int _place = 0;  // the leader's is 0
    Ref<Object> _card, _empty, _selected;
    Ref<Text> _power, _skill;
    Ref<Object> _friend, _guest;
    FIELDS(CardUI, (CardIcon), _place, _card, _empty, _selected, _power, _skill, _friend, _guest)

    std::any Subject() const override { return _place; }

    Inject<PlayerDataService> _player;
    Inject<MasterUtility> _texts;
    Inject<CardSkills> _skills;
};

}  // namespace game
