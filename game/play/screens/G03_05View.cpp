#include "game/play/screens/G03_05View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> G03_05View::PlatformOnFocus(bool) {
    if (const auto card = _model->GetClientMaster().AssetCard.Get(_gameOver->GetLeaderCardId()))
        _card->SetAddress(card->icon_l);
    _model->GetSoundController()->PlaySe("se_gameover", "se_ingame");
    _gameOver->LoadGameOverVoice();
    _gameOver->PlayGameOverVoice();
    return {};
}

}  // namespace game
