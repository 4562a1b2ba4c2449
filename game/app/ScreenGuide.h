// On a screen's canvas: opens its guide as soon as the player looks at it. <Screen guide="..."> adds it.
#pragma once

#include "game/app/SpotTutorialService.h"

namespace game {

class ScreenGuide : public Component {
    std::string _pages;
    FIELDS(ScreenGuide, (), _pages)

    void OnEnable() override { _isDue = _guides->IsDue(_pages); }
    void Update() override;

    Inject<SpotTutorialService> _guides;
    bool _isDue = false;
};

}  // namespace game
