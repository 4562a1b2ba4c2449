#include "game/menu/tabs/M00_09View.h"

#include "game/master/Period.h"

namespace game {

Task<> M00_09View::PlatformOnFocus(bool isLoad) {
    // Whoever spends the last item there stays until he leaves.
    if (isLoad) _limited->SetActive(_model->GetLayerSceneId() == SceneId::M13_04 || IsLimitedExchangeOpen());
    return ScreenTabsView::PlatformOnFocus(isLoad);
}

bool M00_09View::IsLimitedExchangeOpen() const {
    const auto exchange = _master->exchanges.GetById("EXCHANGE_DD");
    const auto item = exchange ? _master->items.GetById(exchange->item_id) : nullptr;
    return item && _player->GetItemCount(item->id) > 0 && IsOpenNow(item->open_at, item->close_at);
}

}  // namespace game
