#include "game/menu/account/M21_03View.h"

namespace game {

void M21_03View::Wake() {
    _inputFieldPlayerId->check = [](const std::string&, int, char32_t character) {
        return character >= '0' && character <= '9' ? character : 0;
    };
    _inputFieldPlayerId->Changed.Subscribe(this,
                                           [this](const std::string& id) { _buttonOK->SetInteractable(!id.empty()); });
}

void M21_03View::OnClickOK() {
    _model->SetEnteredPlayerId(_inputFieldPlayerId->GetText());
    _model->BackAsync();
}

}  // namespace game
