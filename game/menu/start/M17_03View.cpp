#include "game/menu/start/M17_03View.h"

#include "engine/ui/BusyButton.h"
#include "game/rules/InputTextFilter.h"

namespace game {

Task<> M17_03View::Start() {
    _inputField->check = FilterCharacter;
    _inputField->Changed.Subscribe(this,
                                   [this](const std::string& name) { _buttonOK->SetInteractable(!name.empty()); });
    return SceneView::Start();
}

Task<> M17_03View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _inputField->SetText(_model->GetPlayerName());
    _buttonOK->SetInteractable(!_inputField->GetText().empty());
    return {};
}

Task<> M17_03View::OnClickOK() {
    const BusyButton busy(*_buttonOK);
    if (co_await _model->EnterNameAsync(_inputField->GetText())) co_await _model->NavigateAsync("M17_08");
}

}  // namespace game
