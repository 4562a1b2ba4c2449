// A product of an exchange for the item that is paid with there.
#pragma once

#include "game/menu/exchange/TradeModel.h"
#include "game/player/ExchangeApiService.h"
#include "game/rules/ExchangeMenuService.h"

namespace game {

struct ChosenProduct {
    std::string id;
    int step = 0;
};

class ExchangeConfirmModel : public TradeModel {
  public:
    // Asks how many.
    void Open(const ExchangeProductData& product);

    void Load() override;
    GainedObject GetReward() const override { return _product.reward; }
    int GetMost() const override;
    std::string GetQuestion(int count) const override;
    std::string GetNote(int count) const override;
    std::vector<Balance> GetBalances(int count) const override;
    Task<> TradeAsync(int count) override;

  private:
    std::string DescribeReward(int count) const;  // of so many exchanges
    // None: there is only one of it, such as a title.
    std::optional<int64_t> CountReward() const;

    Inject<ExchangeMenuService> _exchange;
    Inject<ExchangeApiService> _server;
    ExchangeProductData _product;  // an empty one is sold out
};

}  // namespace game
