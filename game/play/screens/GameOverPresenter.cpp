#include "game/play/screens/GameOverPresenter.h"

#include "game/master/MasterUtility.h"
#include "game/play/LiveSessionRecord.h"
#include "game/sound/SoundController.h"

namespace game {

std::string GameOverPresenter::GetLeaderCardId() const {
    const auto& skills = _liveSession->skills;
    return skills.empty() ? std::string() : skills.front().CardId;
}

std::shared_ptr<const AssetCharacterParam> GameOverPresenter::GetLeader() const {
    const auto card = GetMasterSubSystem().cards.GetById(GetLeaderCardId());
    return card ? GetClientMaster().AssetCharacter.Get(card->character_id) : nullptr;
}

void GameOverPresenter::LoadGameOverVoice() {
    const auto leader = GetLeader();
    _gameOverVoiceId = leader ? leader->gameover_voice_id : "";  // the last play's leader may have been another one
}

void GameOverPresenter::PlayGameOverVoice() { GetSoundController()->PlayVoice(_gameOverVoiceId); }

SceneId GameOverPresenter::GetReturnSceneId() const {
    const SceneId& scene = _liveSession->returnScene;
    return scene.IsNone() ? "M01_01" : scene;
}

}  // namespace game
