// The end of a play that was given up: its leader says a word.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

class GameOverPresenter : public ScreenPresenter {
  public:
    void LoadGameOverVoice();
    void PlayGameOverVoice();
    std::string GetLeaderCardId() const;
    SceneId GetReturnSceneId() const;

  private:
    std::string _gameOverVoiceId;
};

}  // namespace game
