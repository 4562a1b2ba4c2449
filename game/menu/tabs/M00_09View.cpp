#include "game/menu/tabs/M00_09View.h"

namespace game {

Task<> M00_09View::PlatformOnFocus(bool isLoad) {
    // Whoever spends the last item there stays until he leaves.
    if (isLoad)
        _limited->SetActive(_model->GetLayerSceneId() == "M13_04" ||
                            _exchange->CountUsable(_exchange->GetCurrency("EXCHANGE_DD")) > 0);
    return ScreenTabsView::PlatformOnFocus(isLoad);
}

}  // namespace game
