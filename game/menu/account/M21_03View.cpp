#include "game/menu/account/M21_03View.h"

#include "game/rules/InputTextFilter.h"

namespace game {

void M21_03View::Wake() {
    _inputFieldPlayerId->check = FilterDigit;
    _inputFieldPlayerId->Changed.Subscribe(this,
                                           [this](const std::string& id) { _buttonOK->SetInteractable(!id.empty()); });
}

void M21_03View::OnClickOK() {
    _model->SetEnteredPlayerId(_inputFieldPlayerId->GetText());
    _model->BackAsync();
}

}  // namespace game
