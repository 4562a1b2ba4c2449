#include "game/menu/stories/M90_01View.h"

#include "engine/core/World.h"
#include "engine/device/Device.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Ui.h"
#include "game/story/windows/SystemUi.h"

namespace game {

// The back key finds the menu also while nobody speaks and its button isn't there; the space bar reads on.
void M90_01View::Wake() {
    _escapeKeys->OnKeyDownEscape.Subscribe(this, [this] {
        _isCalledOff |= _isOpening;
        const bool hasMenu = _menuGroup->GetObject().Parent()->IsActive();  // a row may have taken it away
        if (_isPlaying && hasMenu && _model->CanInput() && _engine->UiManager().IsOpen(AdvUiStatus::Default))
            SetMenuOpen(true);
    });
    _engine->SelectionManager().OnSelected.Subscribe(this, [this](auto&) { SetMenuOpen(false); });
    _engine->UiManager().OnChange.Subscribe(this, [this] { KeepMenuBesideWindow(); });
    Ui::Current().KeyPressed.Subscribe(this, [this](const InputEvent& event) {
        if (event.key != Key::Space || event.repeated || !_model->CanInput() || _model->IsDialogShowing() ||
            _saves->IsOpen())
            return;
        if (_engine->UiManager().IsHidden()) OnClickAnyTap();
        else OnClickPage();
    });
}

// ---- The way in and out

Task<> M90_01View::Start() {
    co_await _model->InitializeAsync();
    _glow->SetEnabled(_model->IsPostProcessEnabled());
    _isOpening = true;
    const auto loading = _model->LoadScenariosAsync();
    co_await WaitInBlack([&] { return loading.IsDone(); });
    if (_isCalledOff) co_return co_await ReturnAsync();
    const auto scenarios = loading.Result();
    if (!scenarios) {
        _isOpening = false;
        co_await _model->ShowCommonDialogAsync("D04_02_01");
        co_await _model->FadeOutBlackAsync(0.5f);
        _model->GoOnAsync();
        co_return;
    }
    _engine->UnitColor = _model->GetUnitColor();
    _engine->DotColor = _model->GetDotColor();
    _engine->Config().defaultData.messageWindowTransparency = 0.12f;  // what stands behind it is often bright
    _engine->isClearedOnEnd = false;
    _engine->SaveManager().restartSubThread = true;  // who else would end what they have begun?
    _engine->BootFromExportData(*scenarios);
    _engine->StartGame();
    _isPlaying = true;
    SetAuto(_engine->Config().IsAutoBrPage());
    if (Camera* menuCamera = _model->GetMenuCamera()) menuCamera->SetEnabled(false);
    co_await ShowFirstPicture();
}

// Files may be slow to come: the sign of work shows then, and the back key calls it off.
Task<> M90_01View::WaitInBlack(std::function<bool()> isReady) {
    const ScopeGuard sign = _model->BlockInput(InputBlockMode::Loading);
    co_await Until([&] { return isReady() || _isCalledOff; }, DestroyToken());
}

// The lights go up on a stage that is ready.
Task<> M90_01View::ShowFirstPicture() {
    co_await _model->WaitUntilInputUnblockedAsync();
    co_await NextFrame(2);  // the first row asks for its files then
    co_await WaitInBlack([this] { return !_engine->IsLoading(); });
    _isOpening = false;
    if (_isCalledOff) {
        _isPlaying = false;
        _engine->ClearOnEnd();
        co_return co_await ReturnAsync();
    }
    co_await _model->FadeInAsync(0.5f);
}

Task<> M90_01View::ReturnAsync() {
    co_await _model->WaitUntilInputUnblockedAsync();
    if (Camera* menuCamera = _model->GetMenuCamera()) menuCamera->SetEnabled(true);
    _model->GoOnAsync();  // goes on when this screen is gone
}

void M90_01View::Update() {
    ShowMenu();
    ShowLoading();
    KeepPlace();
    const bool isReadingLog = _engine->UiManager().IsOpen(AdvUiStatus::Backlog);
    if (!_isPlaying || !_engine->IsEndScenario() || isReadingLog) return;
    _isPlaying = false;
    LeaveAsync(false);
}

void M90_01View::ShowLoading() {
    constexpr float patience = 0.4f;
    const bool isLoading = _isPlaying && !_isOpening && _engine->IsLoading();
    _loadingSeconds = isLoading ? _loadingSeconds + World::Current().time.unscaledDelta : 0;
    if (_loadingSeconds > patience) SystemUi::GetInstance()->StartIndicator(this);
    else SystemUi::GetInstance()->StopIndicator(this);
}

// A game that ends without a word loses a minute. Until then the place of the last time can still be loaded.
void M90_01View::KeepPlace() {
    constexpr float often = 60;
    _unkeptSeconds += World::Current().time.unscaledDelta;
    if (!_isPlaying || _unkeptSeconds < often) return;
    _unkeptSeconds = 0;
    _engine->SaveManager().WriteAutoSaveData();
}

Task<> M90_01View::LeaveAsync(bool skip) {
    constexpr float fadeSeconds = 0.5f;
    co_await _model->WaitUntilDialogsClosedAsync();
    // With the stage they would be cut off: sounds, and a film that still plays.
    SoundManager& sound = _engine->Sound();
    sound.StopAll(fadeSeconds);
    TweenTo<float>(this, sound.masterVolume, 0, fadeSeconds, [&sound](float volume) { sound.masterVolume = volume; });
    co_await _model->FadeOutBlackAsync(fadeSeconds);
    _awake.End();
    if (skip) {
        _engine->EndScenario();
        co_await Until([this] { return _engine->IsEndScenario(); }, DestroyToken());
    }
    _engine->ClearOnEnd();
    co_await _model->ReportStoryPlayedAsync(skip);
    co_await ReturnAsync();
}

// ---- The menu

void M90_01View::ShowMenu() {
    constexpr float patience = 0.1f, fadeSeconds = 0.15f;  // as windows do between two pages
    const AdvUiManager& ui = _engine->UiManager();
    const float delta = World::Current().time.unscaledDelta;
    const bool isReading = ui.IsOpen(AdvUiStatus::Default) && !ui.IsHidden();
    const bool isNeeded = isReading && (ui.IsShowingMenuButton() || _isMenuOpen);
    _menuUnusedSeconds = isNeeded ? 0 : _menuUnusedSeconds + delta;
    const float step = isNeeded || (isReading && _menuUnusedSeconds < patience) ? delta : -delta;
    _menuGroup->SetAlpha(std::clamp(_menuGroup->Alpha() + step / fadeSeconds, 0.f, 1.f));
    _menuGroup->GetObject().SetActive(_menuGroup->Alpha() > 0);
    _buttonAnyTap->SetActive(ui.IsHidden());
    _buttonPage->SetActive(_isMenuOpen || !_engine->SelectionManager().IsWaitInput());  // pictures may be the choices
}

void M90_01View::KeepMenuBesideWindow() {
    const float inset = _engine->UiManager().MessageWindowInset();
    if (std::exchange(_menuInset, inset) != inset) TweenMove(_menuGroup->GetObject(), {0, -inset}, 0.15f);
}

void M90_01View::SetMenuOpen(bool isOpen) {
    if (std::exchange(_isMenuOpen, isOpen) == isOpen) return;
    _engine->UiManager().SetMenuOpen(isOpen);
    _menuOpen->SetActive(isOpen);
    _menuClosed->SetActive(!isOpen);
    _childButtons->GetObject().Get<CanvasGroup>()->SetBlocks(isOpen);
    _childButtons->PlayAnim(isOpen ? "Open" : "Close");
}

// Beside the menu a tap closes it, and does no more.
void M90_01View::OnClickPage() {
    if (_isMenuOpen) SetMenuOpen(false);
    else _engine->UiManager().OnPointerDown();
}

void M90_01View::OnClickHideUi() {
    SetMenuOpen(false);
    _engine->UiManager().MightHideMessageWindow();
}

void M90_01View::OnClickLog() {
    SetMenuOpen(false);
    _engine->UiManager().SetStatus(AdvUiStatus::Backlog);
}

void M90_01View::OnClickSaves() {
    SetMenuOpen(false);
    _saves->OpenSave();
}

void M90_01View::OnClickAuto() {
    SetMenuOpen(false);
    SetAuto(!_engine->Config().IsAutoBrPage());
}

void M90_01View::SetAuto(bool isAuto) {
    if (_engine->Config().IsAutoBrPage() != isAuto) _engine->Config().ToggleAuto();
    _awake = isAuto ? Device::KeepAwake() : ScopeGuard();
    _autoOn->SetActive(isAuto);
    _autoMark->SetActive(isAuto);
}

Task<> M90_01View::OnClickSkip() {
    SetMenuOpen(false);
    SetAuto(false);
    _engine->UiManager().SetMenuOpen(true);
    const int answer = co_await OrCancelled(_model->ShowCommonDialogAsync("D04_04_01"), DestroyToken());
    _engine->UiManager().SetMenuOpen(false);
    if (answer != 1) co_return;
    if (_engine->IsEndScenario() || !std::exchange(_isPlaying, false)) co_return;
    co_await LeaveAsync(true);
}

}  // namespace game
