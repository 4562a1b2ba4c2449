// What a draw would cost the player, and paying it.
#pragma once

#include "game/menu/gacha/DrawPresenter.h"
#include "game/menu/parts/BalanceCell.h"

namespace game {

class DrawQuestionModel : public DrawPresenter {
  public:
    // Of the way that was chosen, with what the player has now.
    void Load();

    bool CanDraw() const { return _offer && _offer->plays > 0; }
    bool IsPaidWithItem() const { return _offer && _offer->IsPaidWithItem(); }
    std::string Question() const;
    std::string Note() const;
    std::string Until() const { return _gacha ? GetEndText(*_gacha) : ""; }
    std::string Banner() const;
    std::vector<Balance> Costs() const;

    // The show follows, unless the server refuses; then the player has been told.
    void Draw();

  private:
    // An empty list when it can't be paid.
    Spending BuildSpending(uint32_t amount) const;
    std::string PaymentName() const;

    Inject<PlayerDataService> _player;
    Inject<GachaApiService> _draws;
    std::optional<DrawOffer> _offer;
    RowPtr<GachaEntity> _gacha;
};

}  // namespace game
