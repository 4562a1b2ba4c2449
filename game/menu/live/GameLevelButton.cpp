#include "game/menu/live/GameLevelButton.h"

namespace game {

void GameLevelButton::Show(int number, const std::string& lockText) {
    _number->SetText(std::to_string(number));
    _lockText->SetText(lockText);
    _open->SetActive(lockText.empty());
    _locked->SetActive(!lockText.empty());
}

void GameLevelButton::Select(GameLevel level) { _onImage->SetActive(level == Level()); }

}  // namespace game
