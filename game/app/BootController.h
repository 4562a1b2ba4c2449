// Takes the widgets of the root scene into the shared context, starts what every screen needs, and fades whole
// canvases in and out over other screens.
#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/Picture.h"
#include "game/app/GraphicsOption.h"
#include "game/app/SharedValues.h"
#include "game/player/PlayerDataService.h"
#include "game/player/ResumeApiService.h"
#include "game/server/SessionService.h"
#include "game/sound/SoundAssetManager.h"

namespace game {

class InputBlocker;
class MenuTitle;
class ScreenContext;
class ScreenFade;

class BootController : public Tracked {
  public:
    void Initialize();

    void SetScreenFade(Ref<ScreenFade> fade);
    void SetInputBlocker(Ref<InputBlocker> blocker);
    void SetMenuTitle(Ref<MenuTitle> title);

    // Where fading canvases are shown: a picture on a canvas of its own.
    void InitializeCameraRender(Ref<Picture> picture, Ref<Canvas> canvas);
    void ReleaseRenderTexture() { _texture = nullptr; }

    Task<> InitializeLocalizationAsync();
    void OnSoundInitialized();
    void OnApplicationFocusChanged(bool focus);

  private:
    Task<> FadeOut(Ref<Canvas> canvas);
    Task<> FadeIn(Ref<Canvas> canvas);
    void Begin(Canvas& canvas, float fromAlpha, float toAlpha);
    void End(const Ref<Canvas>& canvas);

    Inject<ScreenContext> _context;
    Inject<SharedValues> _shared;
    Inject<SoundAssetManager> _sounds;
    Inject<SessionService> _session;
    Inject<ResumeApiService> _resume;
    Inject<PlayerDataService> _player;
    Inject<GraphicsOption> _options;

    Ref<Picture> _picture;
    Ref<Canvas> _canvas;
    RenderTexturePtr _texture;
};

}  // namespace game
