#include "engine/ui/ScrollView.h"

#include "engine/core/World.h"
#include "engine/ui/Canvas.h"

namespace engine {

namespace {
constexpr float rest = 4;               // units a second that no longer count as movement
constexpr float keptPerSecond = 0.12f;  // of the velocity
constexpr float pullStrength = 0.45f;   // how much of a finger's way counts past an end
constexpr float wheelStep = 140;
constexpr float paceSeconds = 0.08f;  // of a drag's end, which give it its pace when the finger lets go
}  // namespace

Vec2 ScrollView::ContentSize() const { return _content ? _content->transform.Size() : Vec2(0); }

Vec2 ScrollView::Range() const { return AxesOf(glm::max(ContentSize() - GetObject().transform.Size(), Vec2(0))); }

Vec2 ScrollView::NormalizedPosition() const {
    const Vec2 range = Range();
    return {range.x > 0 ? _position.x / range.x : 0, range.y > 0 ? _position.y / range.y : 0};
}

void ScrollView::SetPosition(Vec2 position) {
    if (!_held) StopScrolling();
    _aim = IsEndless() ? position : glm::clamp(position, Vec2(0), Range());  // a finger drags on from there
    MoveTo(_aim);
}

void ScrollView::MoveTo(Vec2 position) {
    const bool changed = _position != position;
    _position = position;
    ShowPosition();
    ShowBar();
    if (changed) Scrolled.Raise();
}

void ScrollView::ShowPosition() {
    if (_content) _content->transform.SetAnchoredPosition({-_position.x, _position.y});
}

Tween ScrollView::ScrollTo(Vec2 position, float seconds, Ease ease) {
    _run.Kill();
    _velocity = Vec2(0);
    _held = false;
    if (!IsEndless()) position = glm::clamp(position, Vec2(0), Range());
    _aim = position;
    SetMoving(true);
    _run = TweenTo<Vec2>(this, _position, position, seconds, [this](Vec2 now) { MoveTo(now); });
    return _run.SetEase(ease);
}

void ScrollView::Reveal(const Object& object, float seconds) {
    const Transform& view = GetObject().transform;
    const Box inner = view.Rect(), rect = object.transform.Rect();
    const Vec2 low = Vec2(view.ToLocal(object.transform.ToWorld(Vec3(rect.min, 0))));
    const Vec2 high = Vec2(view.ToLocal(object.transform.ToWorld(Vec3(rect.max, 0))));
    Vec2 way(0);
    if (high.y > inner.max.y) way.y = inner.max.y - high.y;
    else if (low.y < inner.min.y) way.y = std::min(inner.min.y - low.y, inner.max.y - high.y);
    if (low.x < inner.min.x) way.x = low.x - inner.min.x;
    else if (high.x > inner.max.x) way.x = std::min(high.x - inner.max.x, low.x - inner.min.x);
    if (way != Vec2(0)) ScrollTo(_position + way, seconds);
}

void ScrollView::StopScrolling() {
    _run.Kill();
    _held = false;
    SetMoving(false);  // listeners may read the velocity that led here
    _velocity = Vec2(0);
}

void ScrollView::SetMoving(bool moving) {
    if (std::exchange(_moving, moving) != moving) ScrollingChanged.Raise(moving);
}

// ---- Fingers

bool ScrollView::TakesDrag(Vec2 way) const { return std::abs(way.x) > std::abs(way.y) ? _horizontal : _vertical; }

void ScrollView::OnDragStart(const Pointer& pointer) {
    _run.Kill();
    _held = true;
    _aim = _position;
    _velocity = Vec2(0);
    _lastDrag = pointer.time;
    SetMoving(true);
}

void ScrollView::OnDrag(const Pointer& pointer) {
    const Vec2 moved = Vec2(GetObject().transform.ToLocal(Vec3(pointer.position, 0)) -
                            GetObject().transform.ToLocal(Vec3(pointer.position - pointer.moved, 0)));
    const Vec2 way = AxesOf({-moved.x, moved.y});
    _aim += way;
    Vec2 position = _aim;
    if (!IsEndless()) {
        const Vec2 inside = glm::clamp(_aim, Vec2(0), Range());
        position = inside + (_elastic ? (_aim - inside) * pullStrength : Vec2(0));
    }
    const float seconds = float(std::max(pointer.time - _lastDrag, 0.0));
    _velocity += way / std::max(seconds, paceSeconds) - _velocity * std::min(seconds / paceSeconds, 1.f);
    _lastDrag = pointer.time;
    MoveTo(position);
}

void ScrollView::OnDragEnd(const Pointer& pointer) {
    _held = false;
    if (pointer.time - _lastDrag > paceSeconds) _velocity = Vec2(0);
    SetMoving(true);  // it may have come to rest under the finger, and now lie past an end
    OnReleased();
}

void ScrollView::OnWheel(Vec2 notches) {
    const Vec2 way = _vertical ? Vec2(-notches.x, -notches.y) : Vec2(-notches.x - notches.y, 0);
    // Quick notches add up.
    ScrollTo(Goal() + AxesOf(way) * wheelStep, 0.18f);
}

// ---- Every frame

void ScrollView::OnEnable() { _shownSize = Vec2(-1); }
void ScrollView::OnDisable() { StopScrolling(); }

void ScrollView::LateUpdate() {
    const Vec2 size = GetObject().transform.Size(), content = ContentSize();
    if (size != _shownSize || content != _shownContent) {
        _shownSize = size;
        _shownContent = content;
        if (!_held && !IsEndless()) _position = glm::clamp(_position, Vec2(0), Range());
        MoveTo(_position);
    }
    if (_held || !_moving || _run.IsActive()) return;
    const float seconds = World::Current().time.unscaledDelta;
    Vec2 position = _position + _velocity * seconds;
    _velocity *= std::pow(keptPerSecond, seconds);
    if (!IsEndless()) {
        const Vec2 inside = glm::clamp(position, Vec2(0), Range());
        const Vec2 past = position - inside;
        if (past != Vec2(0)) {  // springs back
            position = inside + (_elastic ? past * std::exp(-14 * seconds) : Vec2(0));
            _velocity *= std::exp(-18 * seconds);
            if (glm::length(position - inside) < 0.5f) position = inside, _velocity = Vec2(0);
        }
    }
    const bool stops =
        glm::length(_velocity) < rest && (IsEndless() || position == glm::clamp(position, Vec2(0), Range()));
    MoveTo(position);
    if (stops) {
        _velocity = Vec2(0);
        SetMoving(false);
    }
}

// ---- The bar

void ScrollView::SetBarMode(ScrollBar mode) {
    _barMode = mode;
    ShowBar();
}

void ScrollView::ShowBar() {
    if (!_bar) return;
    const int axis = _vertical ? 1 : 0;
    const float view = GetObject().transform.Size()[axis], content = std::max(ContentSize()[axis], 1.f);
    const bool shows = _barMode == ScrollBar::Always || (_barMode == ScrollBar::Fitting && content > view + 1);
    _bar->SetActive(shows);
    if (!shows) return;
    const float length = std::clamp(view / content, 0.06f, 1.f);
    const float range = Range()[axis];
    const float start = (range > 0 ? std::clamp(_position[axis] / range, 0.f, 1.f) : 0) * (1 - length);
    Vec2 low(0), high(1);
    if (axis == 1) low.y = 1 - start - length, high.y = 1 - start;
    else low.x = start, high.x = start + length;
    _bar->transform.SetAnchors(low, high);
}

}  // namespace engine
