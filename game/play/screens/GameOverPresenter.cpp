#include "game/play/screens/GameOverPresenter.h"

#include "game/play/LiveSessionRecord.h"
#include "game/sound/SoundController.h"

namespace game {

std::string GameOverPresenter::GetLeaderCardId() const {
    const auto& skills = context->LiveSession->skills;
    return skills.empty() ? std::string() : skills.front().CardId;
}

void GameOverPresenter::LoadGameOverVoice() {
    gameOverVoiceId.clear();  // the last play's leader may have been another one
    const auto card = GetMasterSubSystem().cards.GetById(GetLeaderCardId());
    if (!card) return;
    if (const auto artist = GetClientMaster().AssetCharacter.Get(card->character_id))
        gameOverVoiceId = artist->gameover_voice_id;
}

void GameOverPresenter::PlayGameOverVoice() { GetSoundController()->PlayVoice(gameOverVoiceId); }

SceneId GameOverPresenter::GetReturnSceneId() const {
    const SceneId& scene = context->LiveSession->returnScene;
    return scene.IsNone() ? SceneId::M01_01 : scene;
}

}  // namespace game
