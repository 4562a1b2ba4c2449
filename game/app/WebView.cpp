#include "game/app/WebView.h"

#include "engine/core/World.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "game/AppLog.h"

namespace game {

namespace {
constexpr int timedOut = -1;
// Pages see the design's width of 1080 as 400 of their pixels, like on most phones.
constexpr float pageScale = 1080 / 400.f;
}  // namespace

void WebView::Wake() {
    _picture = GetObject().GetOrAdd<Picture>();
    _picture->SetAlpha(0);
    _page = WebPage::Create();
    _page->Started.Subscribe(this, [this](const std::string& url) { OnPageStarted(url); });
    _page->Finished.Subscribe(this, [this](int status, const std::string& url) {
        _isLoading = false;
        OnPageFinished(status, url);
    });
    _page->Failed.Subscribe(this, [this](int code, const std::string& message) {
        AppLog::Error("the web page failed to load: ", message, " (", code, ")");
        _isLoading = false;
        OnLoadingError(code, message);
    });
    _page->Message.Subscribe(this, [this](const WebMessage& message) { OnMessage(message); });
    _page->Typing.Subscribe(this, [this](bool isTyping) {
        _isTyping = isTyping;
        Ui& ui = Ui::Current();
        if (isTyping) ui.SetKeyTarget(this);
        else if (ui.KeyTarget() == this) ui.SetKeyTarget(nullptr);
    });
}

void WebView::LoadURL(const std::string& url, double timeoutSeconds) {
    _isLoading = true;
    _deadline = World::Current().time.unscaledNow + timeoutSeconds;
    _page->Load(url);
}

void WebView::SetShown(bool shown, bool fade) {
    _fade.Kill();
    _fade = TweenTo<float>(this, _shown, shown ? 1.f : 0.f, fade ? 0.4f : 0.f, [this](float now) {
        _shown = now;
        _picture->SetAlpha(now);
    });
}

void WebView::LateUpdate() {
    if (const Canvas* canvas = FindCanvas()) {
        _size = glm::round(GetObject().transform.Rect().Size() * canvas->Scale());
        _page->Resize(int(_size.x), int(_size.y), canvas->Scale() * pageScale);
    }
    if (auto texture = _page->Picture(); texture != _texture) {
        _texture = std::move(texture);
        _picture->SetTexture(_texture);
    }
    CheckTime();
}

void WebView::CheckTime() {
    if (!_isLoading || World::Current().time.unscaledNow < _deadline) return;
    _isLoading = false;
    _page->StopLoading();
    AppLog::Error("the web page did not load in time");
    OnLoadingError(timedOut, "the page did not load in time");
}

// ---- Fingers and keys

void WebView::OnPointerDown(const Pointer& pointer) {
    if (_isTyping) Ui::Current().SetKeyTarget(this);  // again, after a tap elsewhere
    Touch(InputEvent::FingerDown, pointer);
}

void WebView::Touch(InputEvent::Kind kind, const Pointer& pointer) {
    const Box rect = GetObject().transform.Rect();
    const Vec2 place = (ToRect(pointer.position) - rect.min) / rect.Size() * _size;
    _page->Handle({.kind = kind, .time = pointer.time, .finger = pointer.finger, .position = place});
}

void WebView::OnWheel(Vec2 notches) {
    _page->Handle({.kind = InputEvent::Wheel, .position = _size * 0.5f, .wheel = notches});
}

void WebView::OnKey(const InputEvent& event) {
    if (event.kind == InputEvent::KeyDown && event.key == Key::Escape) Ui::Current().SetKeyTarget(nullptr);
    else _page->Handle(event);
}

void WebView::OnKeyTargetChanged(bool isTarget) {
    Screen* screen = Screen::Current();
    if (!screen) return;
    if (isTarget) screen->OpenKeyboard(WindowArea());
    else screen->CloseKeyboard();
}

void WebView::OnDisable() {
    if (Ui::Exists() && Ui::Current().KeyTarget() == this) Ui::Current().SetKeyTarget(nullptr);
}

}  // namespace game
