#include "game/play/screens/G03_05View.h"

namespace game {

Task<> G03_05View::PlatformOnFocus(bool) {
    if (const auto card = _model->GetClientMaster().AssetCard.Get(_gameOver->GetLeaderCardId()))
        _card->SetAddress(card->icon_l);
    _gameOver->LoadGameOverVoice();
    _gameOver->PlayGameOverVoice();
    return {};
}

}  // namespace game
