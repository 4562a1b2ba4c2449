// One card with all that can be said about it, as the screen showed it from which it was opened: the player's own, a
// friend's, or one from the library, which shows it at its best.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/cards/GrowthRow.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/player/FriendApiService.h"
#include "game/rules/CardSkills.h"

namespace game {

class CardDetailModel : public ScreenPresenter {
  public:
    // The card that the context names.
    void Load();

    const DeckCardStatus& Shown() const { return _shown; }
    CardDetailOrigin Origin() const { return _shared->Of<ChosenCard>().origin; }
    bool IsOwned() const { return bool(_player->FindCard(_shown.cardId)); }
    // Only where the player looks at cards to work with them.
    bool CanGrow() const { return Origin() == CardDetailOrigin::Obtain && _owned; }
    int TopRank() const { return GetMasterUtility().GetCardMaxRank(_shown.cardId); }

    std::string GetPicture() const;
    std::string GetCardName() const { return GetText(_row->name); }
    std::string GetCharacterName() const;
    std::string GetUnitName() const { return GetMasterUtility().GetUnitName(_row->unit_id); }
    std::string GetWayOfGetting() const { return GetText(_row->way_of_getting); }

    int GetPower() const { return _player->GetCardPower(_shown.cardId, _shown.level); }
    CardStatuseEntity GetStrengths() const { return GetMasterUtility().GetCardStatus(_shown.cardId, _shown.level); }
    int GetGreatestStrength() const;  // of the three, once the card can't grow any more

    Growth GetLevel() const;
    Growth GetRank() const;
    Growth GetSkillLevel() const;
    CardSkill GetSkill() const { return _skills->Describe(_shown); }

  private:
    DeckCardStatus FindShown() const;
    DeckCardStatus AtItsBest() const;

    Inject<PlayerDataService> _player;
    Inject<FriendApiService> _friends;
    Inject<CardSkills> _skills;
    RowPtr<CardEntity> _row = std::make_shared<const CardEntity>();
    RecordPtr<Card> _owned;  // none when somebody else's is shown
    DeckCardStatus _shown;
};

}  // namespace game
