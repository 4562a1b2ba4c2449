// What a draw has given, and what follows it. The first one may be repeated until the player keeps its cards.
#pragma once

#include "game/menu/gacha/DrawPresenter.h"
#include "game/menu/parts/LoginFollowUpService.h"
#include "game/player/TutorialApiService.h"

namespace game {

class GachaResultModel : public DrawPresenter {
  public:
    // In the order in which they were drawn.
    std::vector<GainedObject> Cards() const;
    bool IsSr(const std::string& cardId) const {
        return _masterUtility->GetCardRarity(cardId) == GameUtility::GetRarityIndex(Rarity::SR);
    }
    bool IsInTutorial() const { return _player->IsInTutorial(); }
    bool ShouldAskForReview() const;

    // The same way again.
    std::optional<DrawOffer> Again() const;
    void OpenAgain();
    void OpenPieces(const std::string& cardId);

    // ---- The first draw
    int TutorialDrawsLeft() const;
    Task<> DrawTutorialAgainAsync();
    // Goes on into the menus. When the server doesn't answer it may be called again.
    Task<> KeepTutorialCardsAsync();

  private:
    Inject<PlayerDataService> _player;
    Inject<TutorialApiService> _tutorial;
    Inject<LoginFollowUpService> _followUp;
};

}  // namespace game
