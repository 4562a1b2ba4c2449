#include "game/menu/parts/MenuUiUtility.h"

#include <algorithm>

namespace game {

bool MenuUiUtility::IsJumpTargetScene(const SceneId& scene) {
    static const SceneId targets[] = {SceneId::M02_01, SceneId::M03_01, SceneId::M03_19, SceneId::M04_09,
                                      SceneId::M06_02, SceneId::M07_02, SceneId::M07_08, SceneId::M07_09,
                                      SceneId::M07_10, SceneId::M08_01, SceneId::M10_06, SceneId::M12_01,
                                      SceneId::M13_01, SceneId::M13_03, SceneId::M13_04, SceneId::M15_01,
                                      SceneId::M50_03, SceneId::M50_04, SceneId::M50_12};
    return std::ranges::find(targets, scene) != std::end(targets);
}

}  // namespace game
