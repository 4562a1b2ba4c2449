// One of a song's four levels. It still answers while it is locked, so that a screen can say why.
//
//   <LevelChoice level="2" click="OnClickLevel"/>        void OnClickLevel(GameLevel level);
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/GameUtility.h"

namespace game {

class GameLevelButton : public Component, public ButtonSubject {
  public:
    // The lock's text says what opens the level; without one it is open.
    void Show(int number, const std::string& lockText);
    void Select(GameLevel level);
    void SetEnabled(bool hasSong);  // without one it is locked, and not even a tap tells why

    GameLevel Level() const { return GameUtility::GetGameLevelAt(_level - 1); }
    bool IsLocked() const { return _locked->IsActiveSelf(); }

  private:
    std::any Subject() const override { return Level(); }

    int _level = 1;
    Ref<Object> _onImage, _open, _locked;
    Ref<Text> _number, _lockText;
    FIELDS(GameLevelButton, (), _level, _onImage, _open, _locked, _number, _lockText)
};

}  // namespace game
