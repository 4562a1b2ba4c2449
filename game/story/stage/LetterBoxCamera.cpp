#include "game/story/stage/LetterBoxCamera.h"

#include "engine/ui/Ui.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

namespace {
bool IsAbout(float a, float b) {
    const float most = std::max(std::abs(a), std::abs(b));
    return std::abs(a - b) < std::max(0.000001f * most, 8 * std::numeric_limits<float>::denorm_min());
}
}  // namespace

Camera& LetterBoxCamera::CachedCamera() const { return GetObject().GetOrAdd<Camera>(); }

// ---- Size

Vec2 LetterBoxCamera::CurrentSize() {
    if (_isDirty) Refresh();
    return _currentSize;
}

Box LetterBoxCamera::SeenIn(const Object& object) const {
    const Mat4 toScreen = CachedCamera().GetView().matrix * object.transform.WorldMatrix();
    if (glm::determinant(toScreen) == 0) return {};  // it has no size
    const Mat4 fromScreen = glm::inverse(toScreen);
    Box seen{Vec2(1e9f), Vec2(-1e9f)};
    for (const Vec2 corner : {Vec2(-1, -1), Vec2(-1, 1), Vec2(1, -1), Vec2(1, 1)}) {
        const Vec2 at = fromScreen * Vec4(corner, 0, 1);
        seen = {glm::min(seen.min, at), glm::max(seen.max, at)};
    }
    return seen;
}

bool LetterBoxCamera::UpdateSize() {
    const Vec2 window = Ui::Exists() ? Ui::Current().WindowSize() : Vec2(width, height);
    if (window.x < 1 || window.y < 1) return false;  // minimised
    _screenAspect = window.x / window.y;
    const float minWidth = float(isFlexible ? std::min(width, maxWidth) : width);
    const float mostWidth = float(isFlexible ? std::max(width, maxWidth) : width);
    const float minHeight = float(isFlexible ? std::min(height, maxHeight) : height);
    const float mostHeight = float(isFlexible ? std::max(height, maxHeight) : height);
    const float maxAspect = mostWidth / minHeight, minAspect = minWidth / mostHeight;

    _margin = Vec2(0);
    Vec2 size;
    if (_screenAspect > maxAspect) {
        _margin.x = (1 - maxAspect / _screenAspect) * 0.5f;
        size = {mostWidth, minHeight};
    } else if (_screenAspect < minAspect) {
        _margin.y = (1 - _screenAspect / minAspect) * 0.5f;
        size = {minWidth, mostHeight};
    } else if (IsAbout(float(width) / float(height), _screenAspect)) {
        size = {width, height};
    } else {
        size = {std::floor(_screenAspect * minHeight), minHeight};
        if (size.x < minWidth) size = {minWidth, std::floor(minWidth / _screenAspect)};
    }
    return std::exchange(_currentSize, size) != size;
}

void LetterBoxCamera::Refresh() {
    _isDirty = false;
    if (UpdateSize()) OnGameScreenSizeChange(*this);

    const Vec2 share = Vec2(int(anchor) % 3, 2 - int(anchor) / 3);  // of its bars: 0 none, 1 half, 2 all lie before it
    const Vec2 corner = _margin * share;
    Camera& camera = CachedCamera();
    camera.SetPart({corner, corner + 1.0f - 2.0f * _margin});
    const float unit = float(pixelsToUnits);
    camera.SetHeight(_currentSize.y / unit / _zoom.factor);
    camera.GetObject().transform.SetLocalPosition(Vec3(_zoom.center * (1 - 1 / _zoom.factor) / unit, 0));
}

void LetterBoxCamera::LateUpdate() {
    const Vec2 window = Ui::Exists() ? Ui::Current().WindowSize() : Vec2(width, height);
    if (_isDirty || (window.y >= 1 && window.x / window.y != _screenAspect)) Refresh();
}

// ---- Zoom

void LetterBoxCamera::Show(const Zoom& zoom) {
    _zoom = {std::max(zoom.factor, 0.01f), zoom.center};
    _isDirty = true;
}

void LetterBoxCamera::SetZoom2D(float zoom, Vec2 center) {
    _zooming.Kill();
    Show(_zoomGoal = {zoom, center});
}

void LetterBoxCamera::ZoomTo(std::optional<float> zoom, std::optional<Vec2> center, float seconds,
                             std::function<void()> end) {
    Zoom from = _zoom;
    _zooming.Complete();  // who waits for the one before goes on
    Show(from);
    const float factor = zoom.value_or(_zoomGoal.factor);
    const Zoom to{factor, center.value_or(factor == 1 ? from.center : _zoomGoal.center)};
    if (from.factor == 1) from.center = to.center;
    _zoomGoal = {to.factor, to.factor == 1 ? Vec2(0) : to.center};
    _zooming = StartTween(this, seconds, {}, [this, from, to](float share) {
                   Show({glm::mix(from.factor, to.factor, share), glm::mix(from.center, to.center, share)});
               }).SetEase(Ease::Linear).SetClock(_time->GetClock()).OnComplete([this, end = std::move(end)] {
        Show(_zoomGoal);
        if (end) end();
    });
    if (seconds <= 0) _zooming.Complete();
}

void LetterBoxCamera::Clear() {
    _zooming.Complete();
    SetZoom2D(1, Vec2(0));
}

// ---- Saves

void LetterBoxCamera::Write(BinaryWriter& writer) const {
    writer.WriteInt(0);
    writer.WriteFloat(_zoomGoal.factor);
    writer.WriteVector2(_zoomGoal.center);
}

void LetterBoxCamera::Read(BinaryReader& reader) {
    ReadVersion(reader);
    const float zoom = reader.ReadFloat();
    SetZoom2D(zoom, reader.ReadVector2());
}

}  // namespace game
