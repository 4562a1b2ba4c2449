// An episode is read here: the stage, the windows, and the menu beside them.
#pragma once

#include "engine/core/Guard.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/EscapeKeySystem.h"
#include "game/app/SceneView.h"
#include "game/menu/stories/PavekCanvasSaveLoad.h"
#include "game/menu/stories/StoryScreenModel.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/stage/effects/StageGlow.h"

namespace game {

class M90_01View : public ScreenView<StoryScreenModel> {
    Ref<CanvasGroup> _menuGroup;
    Ref<TweenController> _childButtons;
    Ref<Object> _buttonPage, _buttonAnyTap, _menuOpen, _menuClosed, _autoOn, _autoMark;
    Ref<PavekCanvasSaveLoad> _saves;
    Ref<StageGlow> _glow;
    FIELDS(M90_01View, (SceneView), _menuGroup, _childButtons, _buttonPage, _buttonAnyTap, _menuOpen, _menuClosed,
           _autoOn, _autoMark, _saves, _glow)
    METHODS(M90_01View, SceneView, OnClickPage, OnClickMenu, OnClickHideUi, OnClickLog, OnClickSaves, OnClickAuto,
            OnClickSkip, OnClickAnyTap)

    void Wake() override;
    Task<> Start() override;
    void Update() override;
    void OnAppPause(bool isPaused) override {
        if (isPaused) _engine->WriteOnQuit();
    }
    void OnAppQuit() override { _engine->WriteOnQuit(); }

    Task<> WaitInBlack(std::function<bool()> isReady);
    Task<> ShowFirstPicture();
    Task<> LeaveAsync(bool skip);
    Task<> ReturnAsync();
    void ShowLoading();
    void KeepPlace();
    void ShowMenu();
    void KeepMenuBesideWindow();
    void SetMenuOpen(bool isOpen);
    void SetAuto(bool isAuto);

    void OnClickPage();
    void OnClickMenu() { SetMenuOpen(!_isMenuOpen); }
    void OnClickHideUi();
    void OnClickAnyTap() { _engine->UiManager().MightShowMessageWindow(); }
    void OnClickLog();
    void OnClickSaves();
    void OnClickAuto();
    Task<> OnClickSkip();

    Inject<AdvEngine> _engine;
    Inject<EscapeKeySystem> _escapeKeys;
    bool _isOpening = false, _isCalledOff = false;  // until the first picture is there
    bool _isPlaying = false;
    bool _isMenuOpen = false;
    ScopeGuard _awake;  // while pages turn by themselves
    float _menuUnusedSeconds = 0, _loadingSeconds = 0, _unkeptSeconds = 0, _menuInset = 0;
};

}  // namespace game
