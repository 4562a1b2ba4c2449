#include "game/play/screens/GameOverPresenter.h"

#include "game/play/LiveSessionRecord.h"
#include "game/sound/SoundController.h"

namespace game {

std::string GameOverPresenter::GetLeaderCardId() const {
    const auto& skills = _context->LiveSession->skills;
    return skills.empty() ? std::string() : skills.front().CardId;
}

void GameOverPresenter::LoadGameOverVoice() {
    _gameOverVoiceId.clear();  // the last play's leader may have been another one
    const auto card = GetMasterSubSystem().cards.GetById(GetLeaderCardId());
    if (!card) return;
    if (const auto artist = GetClientMaster().AssetCharacter.Get(card->character_id))
        _gameOverVoiceId = artist->gameover_voice_id;
}

void GameOverPresenter::PlayGameOverVoice() { GetSoundController()->PlayVoice(_gameOverVoiceId); }

SceneId GameOverPresenter::GetReturnSceneId() const {
    const SceneId& scene = _context->LiveSession->returnScene;
    return scene.IsNone() ? SceneId::M01_01 : scene;
}

}  // namespace game
