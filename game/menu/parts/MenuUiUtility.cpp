#include "game/menu/parts/MenuUiUtility.h"

#include <algorithm>

namespace game {

bool MenuUiUtility::IsJumpTargetScene(const SceneId& scene) {
    static const SceneId targets[] = {"M02_01", "M03_01", "M03_19", "M04_09", "M06_02", "M07_02", "M07_08",
                                      "M07_09", "M07_10", "M08_01", "M10_06", "M12_01", "M13_01", "M13_03",
                                      "M13_04", "M15_01", "M50_03", "M50_04", "M50_12"};
    return std::ranges::find(targets, scene) != std::end(targets);
}

}  // namespace game
