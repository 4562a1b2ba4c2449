#include "game/menu/gallery/GalleryThings.h"

namespace game {

Task<> GalleryThings::Start() {
    co_await _tables->LoadAsync();
    _unit->Show("u04");
    _jacket->Show("m002");
    _story->Show({"pictures/character/c010_icon", "pictures/character/c011_icon", "", "pictures/character/c012_icon"});
    const char* tags[] = {"event", "problem", "important", "gacha"};
    for (size_t i = 0; i < _tags.size(); ++i) _tags[i]->Show(tags[i]);
    const ExchangeProductData record{.reward = {"item", "ITEM_CARD_EXP_3", 2},
                                     .name = "Golden record",
                                     .exchangeItemId = "ITEM_FESTIVAL",
                                     .needCount = 20,
                                     .remainingCount = 3};
    ExchangeProductData orbs = record, piece = record;
    orbs.name = "Free orbs", orbs.reward = {"freeOrb", "", 50}, orbs.isShort = true;
    piece.name = "Piece of an SR card", piece.reward = {"piece", "card_008", 1}, piece.remainingCount = 0;
    _products.SetCellData({record, orbs, piece});

    const auto news = [](const char* tag, const char* subTag, const char* title) {
        auto entry = std::make_shared<News>();
        entry->tag = tag, entry->subTag = subTag, entry->title = title, entry->openAt = "2026-05-01T12:00:00Z";
        return RecordPtr<News>(entry);
    };
    _news.SetCellData(
        {news("event", "appendix", "City of Sound Festival is on!"),
         news("problem", "resolved", "Some notes could not be heard on the second night of the festival")});
}

}  // namespace game
