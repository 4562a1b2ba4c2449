// What an exchange offers now, and the screens that tell more about a reward.
#pragma once

#include "engine/render/Pictures.h"
#include "game/menu/parts/CardPresenter.h"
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

class ExchangeMenuService : public CardPresenter {
  public:
    // Sold out ones last.
    std::vector<ExchangeProductData> BuildProducts(std::string_view exchangeId) const;

    // What it takes.
    std::string GetCurrency(std::string_view exchangeId) const;
    // What the player has of an item that can be used now. Beyond its period it is worth nothing.
    uint32_t CountUsable(std::string_view itemId) const;
    bool IsItemOpen(std::string_view itemId) const;

    // Asks how many.
    void OpenProduct(const ExchangeProductData& product);
    // The kind is a reward's: "card", "item" ... Some have nothing more to tell.
    void OpenIconDetail(const std::string& kind, const std::string& id);

    // So that lists of items come with their pictures.
    void PreloadItemIcons();

  private:
    Inject<PlayerDataService> _player;
    std::vector<SpritePtr> _icons;
};

}  // namespace game
