#include "game/story/windows/AdvCanvasSelectionManager.h"

#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Ui.h"
#include "game/AppLog.h"

namespace game {

void AdvCanvasSelectionManager::Wake() {
    _aboveWindow = _foot = GetObject().transform.AnchoredPosition().y;
    _selections->OnBeginShow.Subscribe(this, [this](AdvSelectionManager&) { CreateItems(); });
    _selections->OnBeginWaitInput.Subscribe(this, [this](auto&) { Get<CanvasGroup>()->SetInteractable(true); });
    _selections->OnClear.Subscribe(this, [this](AdvSelectionManager&) { ClearItems(); });
    _ui->OnChange.Subscribe(this, [this] { OnChangeUi(); });
    Ui::Current().Resized.Subscribe(this, [this] { FitItems(); });
    OnChangeUi();
}

void AdvCanvasSelectionManager::OnChangeUi() {
    const bool isShown = _ui->IsOpen(AdvUiStatus::Default) && !_ui->IsHidden();
    Get<CanvasGroup>()->SetAlpha(isShown);
    Get<CanvasGroup>()->SetBlocks(isShown);
    if (_items.empty() || Foot() == _foot) return;
    constexpr float seconds = 0.2f;
    _foot = Foot();
    TweenMove(GetObject(), {0, _foot}, seconds);
}

const Object& AdvCanvasSelectionManager::GetTemplate(const AdvSelectionItem& item) const {
    const auto named = [&](const Ref<AdvCanvasSelection>& each) { return each->GetObject().name == item.templateName; };
    const auto found = std::ranges::find_if(_templates, named);
    if (found != _templates.end()) return (*found)->GetObject();
    if (!item.templateName.empty()) AppLog::Error("Not found Selection Prefab : ", item.templateName);
    return _templates.front()->GetObject();
}

// Where the window was, below the face that looks at the reader; above it if it stays. In wide windows one line of them has
// room below the menu's button.
float AdvCanvasSelectionManager::Foot() const {
    constexpr float inPlaceOfWindow = 32, aboveButton = 134, menuHeight = 124;
    const Vec2 window = Ui::Current().WindowSize();
    const float aboveWindow = _aboveWindow - _ui->MessageWindowInset();
    const bool isButtonInTheWay = window.x > window.y && inPlaceOfWindow + Height() > aboveWindow - aboveButton;
    const float foot = _ui->IsShowingMessageWindow() || isButtonInTheWay ? aboveWindow : inPlaceOfWindow;
    return _ui->IsMenuOpen() && foot + Height() > aboveWindow ? aboveWindow + menuHeight : foot;
}

float AdvCanvasSelectionManager::Height() const {
    const float height = Get<SizedContent>()->PreferredHeight(GetObject().transform.Size().x);
    return std::max(height, 1.f);  // all of them may have places of their own
}

void AdvCanvasSelectionManager::CreateItems() {
    for (const auto& item : GetObject().Children())
        if (!item->IsTemplateSelf()) item->Destroy();  // the last ones may still be leaving
    _items.clear();
    Get<CanvasGroup>()->SetInteractable(_selections->IsWaitInput());  // a tap that takes none must not sound like one
    for (const AdvSelectionItem& item : _selections->Selections()) {
        Object& copy = GetTemplate(item).Clone(&GetObject());
        AdvCanvasSelection& button = *copy.Get<AdvCanvasSelection>();
        button.Init(item, [this](AdvCanvasSelection& tapped) { OnTap(tapped); });
        if (_selectedColorMode == SelectedColorMode::Change && _selections->IsSelectedBefore(item))
            button.OnInitSelected(_selectedColor);
        if (item.x && item.y) {
            copy.GetOrAdd<LayoutItem>().ignored = true;
            const Vec2 foot = GetObject().transform.Pivot();  // the same however many others there are
            copy.transform.SetAnchors(foot, foot);
        }
        constexpr float between = 0.07f;  // seconds
        button.Enter(between * float(_items.size()));
        _items.push_back(&button);
    }
    FitItems();
}

// Many are smaller, so that all are seen. A place of its own may lie outside a window of another shape.
void AdvCanvasSelectionManager::FitItems() {
    if (_items.empty()) return;
    _foot = Foot();
    GetObject().transform.SetAnchoredPosition({0, _foot});
    constexpr float margin = 24;
    const Vec2 screen = GetObject().Parent()->transform.Rect().Size();
    const float scale = std::min((screen.y - _foot - margin) / Height(), 1.f);
    GetObject().transform.SetLocalScale(scale);
    for (const auto& item : _items) {
        const AdvSelectionItem& choice = item->Data();
        if (!choice.x || !choice.y) continue;
        Transform& place = item->GetObject().transform;
        const Vec2 half = place.Size() / 2.0f, low = Vec2(-screen.x / 2, -_foot) / scale;
        place.SetAnchoredPosition(glm::clamp(Vec2(*choice.x, *choice.y), low + half, low + screen / scale - half));
    }
}

void AdvCanvasSelectionManager::OnTap(AdvCanvasSelection& button) {
    _tapped = &button;
    _selections->Select(button.Data());
}

void AdvCanvasSelectionManager::ClearItems() {
    for (const auto& item : std::exchange(_items, {}))
        if (item) item->Leave(item == _tapped);
    _tapped = {};
}

}  // namespace game
