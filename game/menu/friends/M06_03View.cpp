#include "game/menu/friends/M06_03View.h"

#include "game/rules/InputTextFilter.h"

namespace game {

void M06_03View::Wake() {
    _inputPlayerId->check = FilterDigit;
    _inputPlayerId->Changed.Subscribe(this, [this](const std::string& id) { _buttonOK->SetInteractable(!id.empty()); });
}

Task<> M06_03View::PlatformOnFocus(bool) {
    _inputPlayerId->SetText(_model->GetSearchText());
    _buttonOK->SetInteractable(!_inputPlayerId->GetText().empty());
    return {};
}

}  // namespace game
