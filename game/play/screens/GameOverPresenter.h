// The end of a play that was given up: its leader says a word.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/master/ClientTables.h"
#include "game/play/LiveSessionRecord.h"

namespace game {

class GameOverPresenter : public ScreenPresenter {
  public:
    void LoadGameOverVoice();
    void PlayGameOverVoice();
    std::string GetLeaderCardId() const;
    std::shared_ptr<const AssetCharacterParam> GetLeader() const;  // the artist on it; none without a deck
    SceneId GetReturnSceneId() const;

  private:
    Inject<LiveSessionRecord> _liveSession;
    std::string _gameOverVoiceId;
};

}  // namespace game
