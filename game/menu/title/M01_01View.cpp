#include "game/menu/title/M01_01View.h"

#include "game/RuntimeBuildConfig.h"
#include "game/sound/SoundController.h"

namespace game {

Task<> M01_01View::Start() {
    WaitForTap(false);
    NameGame();
    co_await SceneView::Start();
    if (!co_await _model->PrepareAsync()) co_return;  // a fresh title is on its way
    _textAppVersion->SetText(
        _model->GetText("UI_TEXT_M01_01_05", TextArguments{RuntimeBuildConfig::Instance().version}));
    WaitForTap(true);
}

Task<> M01_01View::NameGame() {
    co_await Until([this] { return !_logo->IsLoading(); });
    _beforeDownload->SetActive(_logo->GetSprite()->IsMissing());
}

Task<> M01_01View::PlatformOnFocus(bool isLoad) {
    // The menu may have brought another player, or deleted the one here.
    if (_prompt->IsActiveSelf()) _textPlayerID->SetText(_model->PlayerText());
    // Nothing lies behind the title.
    if (isLoad) _model->ClearAllHistories();
    else Run(_model->GoOnAfterWindowAsync());
    return {};
}

void M01_01View::PlatformOnAnimInCompleted() {
    _model->GetSoundController()->PlayBgm("mu_qex_titlebgm", "mu_title", 1);
    _model->FadeInAsync(0.5f);
}

void M01_01View::OnLogoVisible() {
    _model->GetSoundController()->PlayTitleVoice();
    _model->GetSoundController()->PlaySe("se_titlelogo", "se_title");
}

Task<> M01_01View::Run(Task<> way) {
    WaitForTap(false);
    const ScopeGuard again([this] { Guarded("the title", [this] { WaitForTap(true); }); });
    co_await way;
}

void M01_01View::WaitForTap(bool waits) {
    _prompt->SetActive(waits);
    _spinner->SetActive(!waits);
    for (const auto& button : {_buttonScreen, _buttonMenu}) button->SetInteractable(waits);
    if (waits) _textPlayerID->SetText(_model->PlayerText());  // a refused one may have given way to a new one
}

}  // namespace game
