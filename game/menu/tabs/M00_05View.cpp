#include "game/menu/tabs/M00_05View.h"

namespace game {

Task<> M00_05View::PlatformOnFocus(bool) {
    const SceneId draws[] = {"M12_01", "M12_06", "M12_07", "M12_09", "M12_11", "M12_12"};
    _statusHeader->ShowAfterFirstRun();
    _paidOrb->SetActive(std::ranges::find(draws, _model->GetCurrentSceneId()) != std::end(draws));
    return {};
}

}  // namespace game
