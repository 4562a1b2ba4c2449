// A button that leads to a screen:
//
//   <IconButton icon="menu" leadsTo="M16_01"/>
//
// What the screen must know before it opens is written down by the method that the button calls.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

class ScreenLink : public Component {
    std::string _screen;
    FIELDS(ScreenLink, (), _screen)

    void Author() override;
    void Wake() override;

    Inject<ScreenPresenter> _presenter;
    Inject<SceneGroupAsset> _sceneGroups;
};

}  // namespace game
