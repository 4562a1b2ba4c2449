#include "game/menu/live/GameLevelButton.h"

#include "engine/data/Format.h"

namespace game {

void GameLevelButton::Show(int number, const std::string& lockText) {
    _number->SetText(*Format("{0:00}", number));
    _lockText->SetText(lockText);
    _open->SetActive(lockText.empty());
    _locked->SetActive(!lockText.empty());
}

void GameLevelButton::Select(GameLevel level) { _onImage->SetActive(level == Level()); }

}  // namespace game
