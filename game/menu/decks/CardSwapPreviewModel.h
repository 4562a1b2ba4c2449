// What a deck loses and gains by another card at the selected place.
#pragma once

#include "game/menu/decks/DeckEditModel.h"
#include "game/menu/parts/CardPresenter.h"
#include "game/rules/CardSkills.h"

namespace game {

class CardSwapPreviewModel : public CardPresenter {
  public:
    struct Side {
        DeckCardStatus card;
        int power = 0, deckPower = 0;
        CardSkill skill;
    };
    void Refresh() { _edit->Refresh(); }  // the cards may have been trained from here
    Side GetCurrent() const { return Describe(_edit->Cards().at(size_t(_edit->GetSlot())), _edit->GetPower()); }
    Side GetNext() const { return Describe(_edit->GetOffered(), _edit->GetPowerWithOffered()); }

    bool IsForLeader() const { return _edit->GetSlot() == 0; }

    void Confirm() { _edit->TakeOffered(); }

  private:
    Side Describe(const DeckCardStatus& card, int deckPower) const;

    Inject<DeckEditModel> _edit;
    Inject<PlayerDataService> _player;
    Inject<CardSkills> _skills;
};

}  // namespace game
