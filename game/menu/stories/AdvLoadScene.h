// An episode may end at any screen that a banner may lead to:
//
//   | Command           | Arg1        | Arg2      | Arg3   |
//   | SendMessageByName | SceneLoader | LoadScene | M12_01 |
#pragma once

#include "game/menu/stories/StoryScreenModel.h"
#include "game/story/script/AdvMessageCommand.h"

namespace game {

class AdvLoadScene : public Component {
    FIELDS(AdvLoadScene, ())
    METHODS(AdvLoadScene, Component, LoadScene)

    void LoadScene(AdvMessageCommand* message);

    Inject<StoryScreenModel> _model;
};

}  // namespace game
