#include "game/menu/stories/AdvLoadScene.h"

#include "engine/core/Log.h"
#include "game/menu/parts/MenuUiUtility.h"
#include "game/story/script/AdvEngine.h"

namespace game {

void AdvLoadScene::LoadScene(AdvMessageCommand* message) {
    const SceneId screen(message->RowData().ParseCell<std::string>(AdvColumnName::Arg3));
    if (!MenuUiUtility::IsJumpTargetScene(screen))
        return message->LogError(Join("No way leads to a screen ", screen.Name()), AdvColumnName::Arg3);
    _model->SetNextScreen(screen);
    message->Engine().ScenarioPlayer().IsReservedEndScenario = true;
}

}  // namespace game
