// Before the title: a moment to take the headphones.
#pragma once

#include "game/app/SceneView.h"

namespace game {

class M01_03View : public ScreenView<> {
    FIELDS(M01_03View, (SceneView))

    void PlatformOnEnable() override { GoOn(); }
    Task<> GoOn();
};

}  // namespace game
