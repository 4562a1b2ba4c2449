#include "game/menu/live/GameLevelButton.h"

#include "engine/data/Format.h"

namespace game {

void GameLevelButton::Show(int number, const std::string& lockText) {
    _number->SetText(*Format("{0:00}", number));
    _lockText->SetText(lockText);
    _open->SetActive(lockText.empty());
    _locked->SetActive(!lockText.empty());
}

void GameLevelButton::SetEnabled(bool hasSong) {
    Get<Button>()->SetInteractable(hasSong);
    if (hasSong) return;
    _lockText->SetText("");
    _locked->SetActive(true);
    _open->SetActive(false);
    _onImage->SetActive(false);
}

void GameLevelButton::Select(GameLevel level) { _onImage->SetActive(level == Level()); }

}  // namespace game
