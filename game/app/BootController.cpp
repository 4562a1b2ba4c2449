#include "game/app/BootController.h"

#include "engine/ui/Ui.h"
#include "game/app/InputBlocker.h"
#include "game/app/MenuTitle.h"
#include "game/app/ScreenContext.h"
#include "game/app/ScreenFade.h"
#include "game/device/NotificationBadgeHelper.h"
#include "game/master/TextTable.h"

namespace game {

namespace {
constexpr int abovePage = 10;
constexpr float fadeSeconds = 0.4f;
}  // namespace

void BootController::Initialize() {
    _session->AccountCleared.Subscribe(this, [this] {
        _shared->Reset();
        _options->ResetToDefaults();
        _player->ResetPlayerState();
    });
}

void BootController::SetScreenFade(Ref<ScreenFade> fade) { _context->ScreenFade = fade; }
void BootController::SetInputBlocker(Ref<InputBlocker> blocker) { _context->InputBlocker = blocker; }
void BootController::SetMenuTitle(Ref<MenuTitle> title) { _context->MenuTitle = title; }

Task<> BootController::InitializeLocalizationAsync() {
    _context->StringTable->Load();
    co_return;
}

void BootController::OnSoundInitialized() {
    for (const SoundCategory category :
         {SoundCategory::SYSTEM_SE, SoundCategory::SYSTEM_VOICE, SoundCategory::LIVE_SE, SoundCategory::LIVE_VOICE})
        _sounds->SetCategoryVolume(category, _sounds->GetCategoryVolume(category));
    NotificationBadgeHelper::CleanNotificationBadge();
}

void BootController::OnApplicationFocusChanged(bool focus) {
    if (!focus) return;
    NotificationBadgeHelper::CleanNotificationBadge();
    if (_session->IsLoggedIn) _resume->ResumeAsync();
}

// ---- Fading whole canvases

void BootController::InitializeCameraRender(Ref<Picture> picture, Ref<Canvas> canvas) {
    _picture = picture;
    _canvas = canvas;
    _picture->GetObject().SetActive(false);
    _context->FadeOutCanvas.Subscribe(_picture.Get(), [this](const Ref<Canvas>& leaving) { FadeOut(leaving); });
    _context->FadeInCanvas.Subscribe(_picture.Get(), [this](const Ref<Canvas>& coming) { FadeIn(coming); });
}

void BootController::Begin(Canvas& canvas, float fromAlpha, float toAlpha) {
    // Half the size is enough for something that fades, and odd sizes are cut.
    const glm::ivec2 size(Ui::Current().WindowSize() / 2.f);
    if (!_texture || glm::ivec2(_texture->Size()) != size) _texture = std::make_shared<RenderTexture>(size.x, size.y);
    const int order = canvas.Order() + abovePage;
    _canvas->SetOrder(_canvas->Order() == 0 ? order : std::min(_canvas->Order(), order));
    canvas.SetTarget(_texture);
    _picture->SetTexture(_texture);
    _picture->GetObject().SetActive(true);
    _picture->SetColor({1, 1, 1, fromAlpha});
    TweenFade(_picture->GetObject(), toAlpha, fadeSeconds);
}

void BootController::End(const Ref<Canvas>& canvas) {
    if (_picture) _picture->GetObject().SetActive(false);
    if (canvas) canvas->SetTarget(nullptr);
    if (_canvas) _canvas->SetOrder(0);
}

Task<> BootController::FadeOut(Ref<Canvas> canvas) {
    if (!canvas || !canvas->GetObject().IsActive()) co_return;
    Begin(*canvas, 1, 0);
    const auto hasLeft = [canvas] { return !canvas || !canvas->GetObject().IsActive(); };
    co_await Until(hasLeft);
    End(canvas);
    _context->FadeOutCanvas = Ref<Canvas>();
}

Task<> BootController::FadeIn(Ref<Canvas> canvas) {
    if (!canvas) co_return;
    Begin(*canvas, 0, 1);
    co_await Delay(fadeSeconds * 1000);
    End(canvas);
    _context->FadeInCanvas = Ref<Canvas>();
}

}  // namespace game
