#include "game/story/windows/SystemUi.h"

#include "engine/core/World.h"
#include "game/AppLog.h"
#include "game/story/sheets/AdvSystemText.h"

namespace game {

// ---- Messages

void SystemUiDialog::Wake() {
    for (size_t i = 0; i < _buttons.size(); ++i) _buttons[i]->Clicked.Subscribe(this, [this, i] { OnTap(i); });
}

void SystemUiDialog::Open(std::string_view message, std::vector<DialogButtonData> buttons) {
    _data = std::move(buttons);
    _titleText->SetText(message);
    for (size_t i = 0; i < _buttons.size(); ++i) {
        const bool isUsed = i < _data.size();
        _buttons[i]->GetObject().SetActive(isUsed);
        if (isUsed) _buttonTexts[i]->SetText(_data[i].text);
    }
    GetObject().SetActive(true);
}

void SystemUiDialog::OnTap(size_t index) {
    const std::function<void()> onClick = _data.at(index).onClick;
    GetObject().SetActive(false);
    if (onClick) onClick();
}

// ---- All of it

void SystemUi::Wake() {
    if (_instance) AppLog::Error(AdvSystemText::Format(AdvSystemTextId::SingletonError, "SystemUi"));
    else _instance = *this;
}

void SystemUi::OpenDialog(std::string_view message, std::vector<DialogButtonData> buttons) {
    if (buttons.empty() || buttons.size() > _dialog->MostButtons())
        return AppLog::Error(" Dilog Button Count over = ", buttons.size());
    _dialog->Open(message, std::move(buttons));
}

void SystemUi::OpenDialogYesNo(std::string_view message, std::function<void()> onYes, std::function<void()> onNo) {
    OpenDialog(message, {{SystemUiText::GetText(SystemUiTextId::Yes), std::move(onYes)},
                         {SystemUiText::GetText(SystemUiTextId::No), std::move(onNo)}});
}

void SystemUi::OnOpenDialogExitGame() {
    OpenDialogYesNo(SystemUiText::GetText(SystemUiTextId::QuitGame), [] { World::Current().Quit(); });
}

void SystemUi::StartIndicator(const void* requester) {
    _requesters.insert(requester);
    _indicator->SetActive(true);
}

void SystemUi::StopIndicator(const void* requester) {
    _requesters.erase(requester);
    _indicator->SetActive(!_requesters.empty());
}

}  // namespace game
