#include "game/menu/items/ItemListModel.h"

#include "game/Installer.h"
#include "game/menu/parts/MenuUiUtility.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ItemListModel>(); });

std::vector<OwnedItem> ItemListModel::BuildItems() const {
    std::vector<OwnedItem> items;
    for (const auto& record : _player->PlayerState.Get()->items) {
        const auto row = _master->items.GetById(record->itemId);
        if (!row || row->category == "currency" || _exchange->CountUsable(row->id) == 0) continue;
        const SceneId use(row->scene_id);
        items.push_back({.id = row->id,
                         .name = GetText(row->name),
                         .count = record->count,
                         .closesAt = GameUtility::TryParseDate(row->close_at),
                         .sort = row->sort,
                         .use = MenuUiUtility::IsJumpTargetScene(use) ? use : SceneId::None});
    }
    std::ranges::sort(items, {}, [](const OwnedItem& item) {
        return std::tuple(!item.closesAt, item.closesAt.value_or(DateTime()), item.sort);
    });
    return items;
}

Task<bool> ItemListModel::UseAsync(OwnedItem item) {
    if (_exchange->IsItemOpen(item.id)) {
        NavigateAsync(item.use);
        co_return true;
    }
    co_await ShowCommonDialogAsync("D14_03_01");
    co_return false;
}

}  // namespace game
