// Something for something else, as often as the player wants.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/BalanceCell.h"
#include "game/player/PlayerDataService.h"

namespace game {

class TradeModel : public ScreenPresenter {
  public:
    // What the player has now.
    virtual void Load() = 0;
    virtual GainedObject GetReward() const = 0;
    virtual int GetMost() const = 0;              // 0: not even one
    virtual bool CanPay() const { return true; }  // otherwise there is nothing to confirm
    virtual std::string GetQuestion(int count) const = 0;
    // Of so many: what else is to be known. Of none: why there can't be any.
    virtual std::string GetNote(int count) const = 0;
    virtual std::vector<Balance> GetBalances(int count) const = 0;

    // Closes the question and tells what has come of it. It stays open when the server can't be reached.
    virtual Task<> TradeAsync(int count) = 0;

  protected:
    Balance BuildBalance(const std::string& kind, const std::string& id, int64_t before, int64_t change) const;

    Inject<PlayerDataService> _player;
};

}  // namespace game
