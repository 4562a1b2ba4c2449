// The card that was trained last: as it was, and as it has become.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/CardGrowthApiService.h"

namespace game {

class GrowthResultModel : public ScreenPresenter {
  public:
    const Card& Before() const { return *_growth->CardBefore; }
    const Card& After() const { return *_growth->CardAfter; }

    CardStatuseEntity StrengthsOf(const Card& card) const {
        return GetMasterUtility().GetCardStatus(card.cardId, card.level);
    }
    int PowerOf(const Card& card) const { return _player->GetCardPower(card.cardId, card.level); }
    int MaxLevelOf(const Card& card) const {
        return GetMasterUtility().GetCardMaxLevel(GetMasterUtility().GetCardRarity(card.cardId), card.rank);
    }
    // For the level or for the skill: no training is for both.
    int GainedExperience() const { return After().exp - Before().exp + After().skillExp - Before().skillExp; }
    int TopRank() const { return GetMasterUtility().GetCardMaxRank(After().cardId); }

    // The artist is pleased.
    void PlayVoice(std::string AssetCharacterParam::*voice) const;

  private:
    Inject<PlayerDataService> _player;
    Inject<CardGrowthApiService> _growth;
};

}  // namespace game
