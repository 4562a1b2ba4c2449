#include "game/menu/tabs/M00_05View.h"

namespace game {

Task<> M00_05View::PlatformOnFocus(bool) {
    const SceneId draws[] = {SceneId::M12_01, SceneId::M12_06, SceneId::M12_07,
                             SceneId::M12_09, SceneId::M12_11, SceneId::M12_12};
    _statusHeader->ShowAfterFirstRun();
    _paidOrb->SetActive(std::ranges::find(draws, _model->GetCurrentSceneId()) != std::end(draws));
    return {};
}

}  // namespace game
