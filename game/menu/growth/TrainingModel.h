// Training one card by items: what the player has chosen, and the request that pays for it. The screen where the items
// are chosen and the question that follows share it.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/growth/GrowthCalculator.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/player/CardGrowthApiService.h"

namespace game {

class TrainingModel : public ScreenPresenter {
  public:
    // The card that the context names, as the player has it now. A new visit begins without any item.
    void Load(bool isNewVisit);

    GrowthCalculator& Plan() { return _plan; }
    const std::string& CardId() const { return _shared->Of<ChosenCard>().id; }
    int Rank() const { return _card ? _card->rank : 0; }

    std::vector<GainedObject> Costs() const;
    // Sends nothing that can't be paid. False: the card is as before, and the choice is kept.
    Task<bool> TrainAsync();

  protected:
    // What is trained about the card, and by which items.
    virtual GrowthCalculator Describe(const Card& card, const CardEntity& row) const = 0;
    virtual Task<bool> SendAsync(std::vector<ItemCosts> costs) = 0;

    // The curve of a level table, up to that level.
    template <class Table>
    static std::vector<int> StepsUpTo(int maxLevel, const Table& table, std::string_view curve) {
        std::vector<int> steps;
        for (const auto& row : table.GetByGroupId(curve))
            if (row->level <= maxLevel) steps.push_back(row->exp);
        return steps;
    }

    Inject<PlayerDataService> _player;
    Inject<CardGrowthApiService> _growth;
    RecordPtr<Card> _card;  // none: the player doesn't have it

  private:
    GrowthCalculator _plan;
};

}  // namespace game
