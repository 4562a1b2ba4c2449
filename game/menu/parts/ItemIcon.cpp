#include "game/menu/parts/ItemIcon.h"

#include "game/master/MasterUtility.h"

namespace game {

// For what the tables don't know: the server may be newer than they are.
static constexpr const char* anything = "pictures/item/gift";

void ItemIcon::Show(const std::string& kind, const std::string& id, std::optional<uint32_t> count) {
    constexpr uint32_t highestCount = 99999;
    _kind = kind;
    _id = id;
    const std::string address = FindAddress();
    _picture->SetAddress(address.empty() ? anything : address);
    _count->GetObject().SetActive(count.has_value());
    if (count) _count->SetText(_texts->FormatCount(*count, highestCount));
}

std::string ItemIcon::FindAddress() const {
    if (_kind == "card" || _kind == "piece") {
        const auto card = _tables->AssetCard.Get(_id);
        return !card ? "" : _kind == "card" ? card->icon_s : card->piece_s;
    }
    if (_kind == "title") {
        const auto title = _master->titles.GetById(_id);
        return title ? title->icon_id : "";
    }
    // What comes in one shape only has one picture for its kind.
    const bool hasOwn = _kind == "item" || _kind == "group";
    const auto item = _tables->AssetItem.Get(hasOwn ? _id : _kind);
    return item ? item->icon_s : "";
}

}  // namespace game
