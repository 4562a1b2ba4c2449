#include "game/menu/demo/GalleryParts.h"

namespace game {

void DemoPageCell::UpdateCellView() {
    _picture->SetAddress(Data().picture);
    _text->SetText(Data().text);
}

void DemoPages::Wake() {
    _pages.SetCellData({{"pictures/card/card_012_cutin", "Kaleidoscope Jump"},
                        {"pictures/card/card_003_cutin", "One more song"},
                        {"pictures/banner/event", "The festival"}});
}

Task<> DemoProducts::Start() {
    co_await _tables->LoadAsync();
    const ExchangeProductData record{.reward = {"item", "ITEM_CARD_EXP_3", 2},
                                     .name = "Golden record",
                                     .exchangeItemId = "ITEM_FESTIVAL",
                                     .needCount = 20,
                                     .remainingCount = 3};
    ExchangeProductData orbs = record, piece = record;
    orbs.name = "Free orbs", orbs.reward = {"freeOrb", "", 50}, orbs.isShort = true;
    piece.name = "Piece of an SR card", piece.reward = {"piece", "card_008", 1}, piece.remainingCount = 0;
    _products.SetCellData({record, orbs, piece});
}

}  // namespace game
