// The root scene: what lies over every screen, and the start of the game.
#pragma once

#include "game/SceneId.h"
#include "game/app/BootController.h"
#include "game/app/DialogSystem.h"
#include "game/app/InputBlocker.h"
#include "game/app/MenuTitle.h"
#include "game/app/ScreenFade.h"
#include "game/app/TapEffectManager.h"
#include "game/sound/SoundInitializer.h"

namespace game {

class M00_01View : public Component {
  public:
    // Other programs (tools, tours of one screen) begin elsewhere.
    static inline SceneId firstScreen = "M01_03";
    // Called once in place of the first screen, by who opens one himself.
    static inline std::function<void()> takeOver;

  private:
    void Wake() override;
    Task<> Start() override;
    void OnEnable() override { _tapEffectManager->Activate(); }
    void OnDestroy() override { _boot->ReleaseRenderTexture(); }
    void OnAppFocus(bool focus) override { _boot->OnApplicationFocusChanged(focus); }

    Ref<ScreenFade> _screenFade;
    Ref<InputBlocker> _inputBlocker;
    Ref<MenuTitle> _menuTitle;
    Ref<Object> _dialogRoot, _dialogRootFront;
    Ref<Picture> _rawImageTransition;
    Ref<Canvas> _canvasTransition;
    Ref<TapEffectManager> _tapEffectManager;
    FIELDS(M00_01View, (), _screenFade, _inputBlocker, _menuTitle, _dialogRoot, _dialogRootFront, _rawImageTransition,
           _canvasTransition, _tapEffectManager)

    Inject<DialogSystem> _dialogs;
    Inject<BootController> _boot;
    Inject<SoundInitializer> _soundInitializer;
};

}  // namespace game
