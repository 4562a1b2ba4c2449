#include "game/menu/items/ItemDetailModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ItemDetailModel>(); });

std::string ItemDetailModel::GetPeriodText() const {
    const auto item = GetKind() == ConstantList::OBJECT_ITEM ? _master->items.GetById(GetId()) : nullptr;
    const auto end = item ? GameUtility::TryParseDate(item->close_at) : std::nullopt;
    return end ? GetText("UI_TEXT_END_DATE", TextArguments{GameUtility::FormatDateTime(end->ToLocal())}) : "";
}

}  // namespace game
