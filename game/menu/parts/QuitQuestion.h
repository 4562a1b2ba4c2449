// On a screen behind which there is nothing: the back key asks whether to leave the game.
//
//   <Screen view="M17_09View" add="QuitQuestion">
#pragma once

#include "game/app/EscapeKeySystem.h"
#include "game/app/ScreenPresenter.h"

namespace game {

class QuitQuestion : public Component {
    FIELDS(QuitQuestion, ())

    void Wake() override;
    Task<> Ask();

    Inject<EscapeKeySystem> _escapeKeys;
    Inject<ScreenPresenter> _screens;
};

}  // namespace game
