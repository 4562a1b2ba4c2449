#include "game/menu/profile/M00_10View.h"

#include "engine/device/Device.h"
#include "game/rules/InputTextFilter.h"

namespace game {

void M00_10View::Wake() {
    _inputField->check = FilterCharacter;
    _inputField->Ended.Subscribe(this, [this](const std::string& name) {
        _inputField->SetInteractable(false);
        ChangeName(name);
    });
    _player->PlayerState.Subscribe(this, [this](const PlayerDataService::State&) { ShowPlayer(); });
}

void M00_10View::ShowPlayer() {
    const Profile profile = _profile->GetOwn();
    Show(profile);
    if (!_inputField->IsSelected()) _inputField->SetText(profile.name);
    _textTotalLoginDays->SetText(*Format("{0:#,0}", profile.loginDays));
}

Task<> M00_10View::ChangeName(std::string name) {
    if (!co_await _profile->ChangeNameAsync(std::move(name))) _inputField->SetText(_profile->GetOwn().name);
}

void M00_10View::OnClickName() {
    _inputField->SetInteractable(true);
    _inputField->Select();
}

void M00_10View::OnClickCopyUserId() {
    if (_balloonCopyUserId->Alpha() > 0) return;
    Device::SetClipboard(std::to_string(_profile->GetOwn().playerId));
    _balloonCopyUserId->SetAlpha(1);
    constexpr float shown = 2, fading = 0.5f;
    TweenFade(_balloonCopyUserId->GetObject(), 0, fading).SetDelay(shown);
}

}  // namespace game
