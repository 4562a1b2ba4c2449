// What an exchange offers now.
#pragma once

#include "game/master/MasterUtility.h"
#include "game/player/PlayerDataService.h"

namespace game {

struct ExchangeProductData {
    std::string productId;
    int activeStep = 0;   // price and limit may change from step to step
    GainedObject reward;  // of one exchange
    std::string name;
    std::string exchangeItemId;  // what is paid with
    int needCount = 0;           // of it
    int sort = 0;
    int remainingCount = 0;
    bool isShort = false;  // the player has less than that

    bool IsSoldOut() const { return remainingCount < 1; }
};

class ExchangeMenuService {
  public:
    // Sold out ones last.
    std::vector<ExchangeProductData> BuildProducts(std::string_view exchangeId) const;

    // What it takes.
    std::string GetCurrency(std::string_view exchangeId) const;
    // What the player has of an item that can be used now. Beyond its period it is worth nothing.
    uint32_t CountUsable(std::string_view itemId) const;
    bool IsItemOpen(std::string_view itemId) const;

  private:
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
    Inject<PlayerDataService> _player;
};

}  // namespace game
