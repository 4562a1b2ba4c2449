// Live tickets for orbs, up to as many as the player can hold.
#pragma once

#include "game/menu/exchange/TradeModel.h"
#include "game/player/LiveTicketApiService.h"

namespace game {

class LiveTicketExchangeModel : public TradeModel {
  public:
    void Load() override;
    GainedObject GetReward() const override { return {"item", _master->constants.ITEM_ID_LIVE_TICKET, 1}; }
    int GetMost() const override;
    bool CanPay() const override { return CountOrbs() >= _master->constants.LIVE_TICKET_EXCHANGE_ORB_COST; }
    std::string GetQuestion(int count) const override;
    std::string GetNote(int count) const override;
    std::vector<Balance> GetBalances(int count) const override;
    Task<> TradeAsync(int count) override;

  private:
    int64_t CountOrbs() const;
    int64_t CountRoom() const;

    Inject<LiveTicketApiService> _server;
};

}  // namespace game
