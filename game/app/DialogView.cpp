#include "game/app/DialogView.h"

#include "game/sound/SoundController.h"

namespace game {

void DialogView::Initialize(int type, const DialogText& text, bool enabledBackgroundClick,
                            std::function<void(int)> onResult) {
    _textTitle->SetText(text.title);
    _textTitle->GetObject().SetActive(!text.title.empty());
    _textMessage->SetText(text.message);
    _textButton1->SetText(text.button1);
    _textButton2->SetText(text.button2);
    _goButton2->SetActive(!text.button2.empty());
    _enabledBackgroundClick = enabledBackgroundClick;
    _onResult = std::move(onResult);
    if (type == 1) _backKeyButton = _button1;
    if (type == 2) _backKeyButton = _button2;
    if (_backKeyButton) _escapeKeys->AddButton(_backKeyButton);
    _canvasGroup->SetInteractable(_canvasGroup->Alpha() == 1);
    PlayAnim("In1");
    StartRoutine(Unlock());
}

Routine DialogView::Unlock() {
    co_await Seconds(0.5);
    if (_result == -1) _canvasGroup->SetAlpha(1);  // else it is fading out already
    _canvasGroup->SetInteractable(true);
}

void DialogView::PlayAnim(std::string_view name) {
    for (const Ref<TweenController>& controller : _tweenControllers)
        if (controller && controller->GetObject().IsActive()) controller->PlayAnim(name, true);
}

void DialogView::Press(int button, std::string_view sound) {
    if (!_canvasGroup->IsInteractable() || _result != -1) return;
    _sound->PlaySe(sound, "se_system");
    Close(button);
}

void DialogView::OnClickBackground() {
    if (_result == -1 && _enabledBackgroundClick) Close(0);
}

Task<> DialogView::Close(int result) {
    _result = result;
    if (_backKeyButton) _escapeKeys->RemoveButton(_backKeyButton);
    if (_onResult) _onResult(result);
    PlayAnim("Out1");
    co_await Delay(500, DestroyToken());
    GetObject().Destroy();
}

}  // namespace game
