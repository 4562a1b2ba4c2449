#include "engine/ui/Ui.h"

#include "engine/render/Pictures.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Backdrop.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutGroup.h"

namespace engine {

namespace {
Ui* current = nullptr;
constexpr float dragDistance = 16;  // units of the design that a finger may stray within a tap
}  // namespace

Ui::Ui(World& world) : _world(world) {
    current = this;
    world.At(Phase::Input, this, [this] { ReadInput(); });
    world.At(Phase::Layout, this, [this] { Layout(); });
    world.At(Phase::Draw, this, [this] {
        if (Screen::Current()) Draw();
    });
}

Ui::~Ui() { current = nullptr; }

Ui& Ui::Current() {
    if (!current) throw std::logic_error("there is no Ui");
    return *current;
}
bool Ui::Exists() { return current; }

// ---- The window

Vec2 Ui::WindowSize() const { return Screen::Current() ? Screen::Current()->Size() : _size; }

Box Ui::SafeArea() const {
    if (_safeArea) return *_safeArea;
    return Screen::Current() ? Screen::Current()->SafeArea() : Box{{0, 0}, _size};
}

void Ui::SetWindow(Vec2 size, std::optional<Box> safeArea) {
    _size = size;
    _safeArea = safeArea;
    Layout();
}

void Ui::Layout() {
    const Vec2 size = WindowSize();
    const bool isResized = std::exchange(_fittedSize, size) != size;
    if (isResized) {
        TextLayout::SetPixelsPerUnit(std::min(size.x / 1080, size.y / 1920));
        Canvas::FitAll();
        Resizing();
    }
    LayoutGroup::ArrangeAll();
    if (!isResized) return;
    Resized();
    LayoutGroup::ArrangeAll();
}

void Ui::Draw() {
    Pictures::Update();
    const Box window{{0, 0}, WindowSize()};
    std::vector<RenderTexturePtr> begun;  // several canvases may share one
    for (Canvas* canvas : Canvas::Active()) {
        if (!canvas->Target()) continue;
        const View own = View::Flat(window, canvas->Target());
        if (std::ranges::find(begun, canvas->Target()) == begun.end()) {
            Clear(own, {0, 0, 0, 0});
            begun.push_back(canvas->Target());
        }
        canvas->Draw(own);
    }

    const View view = View::Flat(window);
    Clear(view, Color::Hex(0));
    DrawGround();
    Camera::DrawAll();
    const std::vector<Canvas*>& canvases = Canvas::Active();
    for (size_t i = Backdrop::FindFirstSeen(canvases); i < canvases.size(); ++i)
        if (canvases[i]->Space() == CanvasSpace::Window && !canvases[i]->Target()) canvases[i]->Draw(view);
}

// ---- Finding things

std::vector<CanvasItem*> Ui::FindHits(Vec2 point) const {
    std::vector<CanvasItem*> hits;
    const auto& canvases = Canvas::Active();
    for (size_t i = canvases.size(); i-- > 0;)
        if (canvases[i]->Space() == CanvasSpace::Window) canvases[i]->FindHits(point, hits);
    Camera::FindHits(point, hits);
    return hits;
}

namespace {
template <class Test>
Control* FindAround(const CanvasItem* hit, Test test) {
    for (const Object* object = hit ? &hit->GetObject() : nullptr; object; object = object->Parent())
        for (auto& component : object->Components())
            if (auto* control = dynamic_cast<Control*>(component.get()); control && control->IsEnabled() && test(*control))
                return control;
    return nullptr;
}
}  // namespace

Control* Ui::FindClickTarget(Vec2 point) const {
    const auto hits = FindHits(point);
    return hits.empty() ? nullptr : FindAround(hits[0], [](const Control& each) { return each.TakesClicks(); });
}

// ---- Fingers and keys

void Ui::Simulate(InputEvent event) {
    if (!event.time) event.time = _world.time.unscaledNow;
    _simulated.push_back(std::move(event));
}

void Ui::ReadInput() {
    std::swap(_simulated, _handling);
    for (const InputEvent& event : _handling) Guarded("an input event", [&] { Handle(event); });
    _handling.clear();
    if (!Screen::Current()) return;
    for (const InputEvent& event : Screen::Current()->Input()) Guarded("an input event", [&] { Handle(event); });
}

void Ui::Handle(const InputEvent& event) {
    if (event.kind <= InputEvent::FingerUp) Touched.Raise(event);
    switch (event.kind) {
        case InputEvent::FingerDown: return PutDown(event);
        case InputEvent::FingerMove: return Move(event);
        case InputEvent::FingerUp: return LiftUp(event);
        case InputEvent::Wheel: return Wheel(event);
        default: break;
    }
    if (_keyTarget && _keyTarget->IsActiveAndEnabled()) _keyTarget->OnKey(event);
    else if (event.kind == InputEvent::KeyDown) KeyPressed.Raise(event);
}

void Ui::PutDown(const InputEvent& event) {
    if (_press.held) return;
    const auto hits = FindHits(event.position);
    _press = {};
    _press.held = true;
    _press.pointer = {event.finger, event.position, event.position, {0, 0}, event.time, false};
    if (!hits.empty()) _press.hit = hits[0];
    _press.control = FindAround(_press.hit.Get(), [](const Control& each) { return each.TakesClicks(); });
    if (!_press.control) return;
    _press.inside = true;
    const Ref<Control> control = _press.control;
    control->OnPointerDown(_press.pointer);
    if (control) control->PointerDown.Raise(_press.pointer);
}

void Ui::Move(const InputEvent& event) {
    if (!_press.held || event.finger != _press.pointer.finger) return;
    Pointer& pointer = _press.pointer;
    pointer.moved = event.position - pointer.position;
    pointer.position = event.position;
    pointer.time = event.time;
    if (pointer.moved == Vec2(0)) return;

    const Vec2 way = pointer.position - pointer.start;
    const float scale = std::min(WindowSize().x / 1080, WindowSize().y / 1920);
    if (!_press.dragging && glm::length(way) > dragDistance * scale) {
        _press.dragging = true;
        _press.drag = FindAround(_press.hit.Get(), [&](const Control& each) { return each.TakesDrag(way) && each.IsInteractable(); });
        if (_press.drag) {
            pointer.wasDragged = true;
            pointer.moved = way;
            if (_press.control && _press.control != _press.drag) EndPress();
            if (_press.drag) _press.drag->OnDragStart(pointer);
        }
    }
    if (_press.drag) _press.drag->OnDrag(pointer);
    if (!_press.control) return;
    const bool inside = FindClickTarget(pointer.position) == _press.control.Get();
    if (inside == _press.inside) return;
    _press.inside = inside;
    const Ref<Control> control = _press.control;
    inside ? control->OnPointerEnter(pointer) : control->OnPointerExit(pointer);
    if (control) (inside ? control->PointerEnter : control->PointerExit).Raise(pointer);
}

// The press belongs to a drag from now on: the control under the finger is let go without a click.
void Ui::EndPress() {
    const Ref<Control> control = std::exchange(_press.control, {});
    if (_press.inside) {
        control->OnPointerExit(_press.pointer);
        if (control) control->PointerExit.Raise(_press.pointer);
    }
    if (!control) return;
    control->OnPointerUp(_press.pointer);
    if (control) control->PointerUp.Raise(_press.pointer);
}

void Ui::LiftUp(const InputEvent& event) {
    if (!_press.held || event.finger != _press.pointer.finger) return;
    if (event.position != _press.pointer.position) Move(event);
    _press.pointer.time = event.time;
    const Press press = std::exchange(_press, {});
    const Ref<Control> writing = _keyTarget;
    const bool isElsewhere = writing && !writing->KeepsKeys() && FindClickTarget(press.pointer.start) != writing.Get();
    const unsigned choices = _keyChoices;
    if (press.drag) press.drag->OnDragEnd(press.pointer);
    if (press.control) {
        const bool clicks = !event.cancelled && !press.pointer.wasDragged && press.control->IsActiveAndEnabled() &&
                            FindClickTarget(event.position) == press.control.Get();
        press.control->OnPointerUp(press.pointer);
        if (press.control) press.control->PointerUp.Raise(press.pointer);
        if (clicks && press.control) press.control->OnClick(press.pointer);
    }
    // Who taps elsewhere has finished writing, unless the tap asks for the same field again. The tap comes first: what
    // is done with the text may block others.
    if (isElsewhere && _keyTarget == writing && _keyChoices == choices) SetKeyTarget(nullptr);
}

void Ui::Wheel(const InputEvent& event) {
    const auto hits = FindHits(event.position);
    if (hits.empty()) return;
    if (Control* control = FindAround(hits[0], [](const Control& each) { return each.TakesWheel(); }))
        control->OnWheel(event.wheel);
}

void Ui::SetKeyTarget(Control* control) {
    ++_keyChoices;
    if (_keyTarget == control) return;
    const Ref<Control> before = std::exchange(_keyTarget, Ref<Control>(control));
    if (before) before->OnKeyTargetChanged(false);
    if (control) control->OnKeyTargetChanged(true);
}

void Ui::PlaySound(const std::string& cue) const {
    if (playSound && !cue.empty()) playSound(cue);
}

}  // namespace engine
