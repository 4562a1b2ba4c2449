#include "game/menu/friends/M06_05View.h"

namespace game {

Task<> M06_05View::PlatformOnFocus(bool) {
    co_await _model->LoadAsync();
    const Friend& player = _model->GetPlayer();
    _textName->SetText(player.name);
    _textId->SetText(_model->GetText("UI_TEXT_USER_ID", TextArguments{player.id}));
    _picture->Show(player.supportCardId);
    _cardIcon->Show(player.supportCardId, player.supportCardRank,
                    _model->GetText("UI_TEXT_CARD_LEVEL", TextArguments{player.supportCardLevel}));
    const std::string message = _model->GetStatusMessage();
    _textErrorMessage->SetText(message);
    _textProfile->SetText(message.empty() ? player.profile : "");
    _buttonOK->SetInteractable(message.empty());
}

}  // namespace game
