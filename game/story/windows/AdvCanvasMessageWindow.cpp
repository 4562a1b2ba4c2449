#include "game/story/windows/AdvCanvasMessageWindow.h"

#include "engine/core/FieldText.h"
#include "engine/core/World.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Ui.h"

namespace game {

namespace {
constexpr float fadeSeconds = 0.15f;
constexpr float patience = 0.1f;  // the next page's first line may come a few frames late
}  // namespace

void AdvCanvasMessageWindow::OnInit() {
    _defaultTextColor = _meshText->GetColor();
    _defaultNameTextColor = _nameMeshText->GetColor();
    Ui::Current().Resized.Subscribe(this, [this] { FitToText(); });
    ClearView();
}

void AdvCanvasMessageWindow::OnChangeActive(bool isActive) {
    GetObject().SetActive(isActive);
    if (!isActive) ClearView();
}

void AdvCanvasMessageWindow::ClearView() {
    _meshText->Clear();
    _nameMeshText->Clear();
    _nameObject->SetActive(false);
    _waitBrMark->SetActive(false);
    _rootChildren->SetAlpha(0);
    _rootChildren->GetObject().SetActive(false);
}

void AdvCanvasMessageWindow::OnTextChanged(const AdvMessageWindow& window) {
    const AdvMessageWindowText& content = window.Content();
    const NovelTextData text(content.text + content.ahead);
    _meshText->SetNovelTextData(text, float(content.textLength < 0 ? text.Length() : content.textLength));
    _nameMeshText->SetText(content.nameText);
    _nameObject->SetActive(!content.nameText.empty());
    ShowGround(content.nameText.empty() && !content.text.empty() && FitsScreen());
    FitToText();
    if (const std::string& unit = _engine->UnitColor; !unit.empty()) {
        Color color;
        ReadText(color, unit);
        for (const Ref<Graphic>& graphic : _unitTinted) graphic->SetColor(color.WithAlpha(graphic->Alpha()));
    }
    ShowReadColors();
}

// It has room for a few words with the mark behind them; whatever else nobody says is read like a line.
bool AdvCanvasMessageWindow::FitsScreen() {
    constexpr float frame = 24;
    const Transform& mark = _waitBrMark->transform;
    const float side = frame + mark.Size().x * (1 - mark.Pivot().x);
    const TextLayout& text = _meshText->TextMesh().Layout();
    return text.Lines().size() == 1 && std::ranges::all_of(_screenGround, [&](const Ref<Object>& screen) {
               return text.Size().x <= screen->transform.Size().x - 2 * side;
           });
}

void AdvCanvasMessageWindow::ShowGround(bool isScreen) {
    for (const auto& object : _speechGround) object->SetActive(!isScreen);
    for (const auto& object : _screenGround) object->SetActive(isScreen);
    _meshText->TextMesh().SetAlign(isScreen ? TextAlign::Center : TextAlign::Left);
    _meshText->SetColor(isScreen ? _screenTextColor : _defaultTextColor);
}

// Hands and faces are behind it: it is no higher than most lines need. In wide windows that is a single one.
void AdvCanvasMessageWindow::FitToText() {
    constexpr float line = 72, most = line * 2, seconds = 0.15f;  // below the first line
    const Vec2 window = Ui::Current().WindowSize();
    const auto& lines = _meshText->TextMesh().Layout().Lines();
    const float needed = lines.front().baseline - lines.back().baseline;
    const float inset = most - std::clamp(needed, window.x > window.y ? 0 : line, most);
    if (_isCurrent) _engine->UiManager().SetMessageWindowInset(inset);
    if (std::exchange(_inset, inset) != inset)
        TweenSize(_rootChildren->GetObject(), {0, GetObject().transform.Size().y - inset}, seconds);
}

int AdvCanvasMessageWindow::CountHidden(std::string_view text) const {
    _rootChildren->GetObject().transform.SetSize(GetObject().transform.Size());  // as high as it gets
    _meshText->SetText(text);
    const TextLayout& layout = _meshText->TextMesh().Layout();
    const int first = layout.FirstOverflow(), all = int(layout.Characters().size());
    _meshText->Clear();
    return first < 0 ? 0 : all - first;
}

void AdvCanvasMessageWindow::ShowReadColors() {
    if (_readColorMode == ReadColorMode::None) return;
    const bool isRead = _engine->Page().CheckReadPage();
    _meshText->SetColor(isRead ? _readColor : _defaultTextColor);
    if (_readColorMode == ReadColorMode::Change)
        _nameMeshText->SetColor(isRead ? _readColor : _defaultNameTextColor);
}

void AdvCanvasMessageWindow::LateUpdate() {
    const AdvUiManager& ui = _engine->UiManager();
    const bool isShowing = ui.IsOpen(AdvUiStatus::Default) && ui.IsShowingMessageWindow();
    _unusedSeconds = isShowing ? 0 : _unusedSeconds + World::Current().time.delta;
    Fade(isShowing || (_unusedSeconds < patience && !ui.IsHidden()));
    const AdvPage& page = _engine->Page();
    const bool isRead = isShowing && _isCurrent;
    if (isRead) _meshText->SetMaxVisibleCharacters(page.CurrentTextLength());
    _waitBrMark->SetActive(isRead && page.IsWaitBrPage() && page.IsWaitingForTap());
}

void AdvCanvasMessageWindow::Fade(bool isShowing) {
    const float step = World::Current().time.delta / fadeSeconds;
    const float alpha = std::clamp(_rootChildren->Alpha() + (isShowing ? step : -step), 0.f, 1.f);
    _rootChildren->SetAlpha(alpha);
    _rootChildren->GetObject().SetActive(alpha > 0);
    _translateMessageWindowRoot->SetAlpha(_engine->Config().MessageWindowAlpha());
}

}  // namespace game
