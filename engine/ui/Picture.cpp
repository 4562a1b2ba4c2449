#include "engine/ui/Picture.h"

#include <numbers>

namespace engine {

void Picture::Wake() {
    if (!_shown && !_sprite.address.empty()) SetSprite(Pictures::Load(_sprite.address));
}

void Picture::SetAddress(std::string_view address) {
    if (_sprite.address == address && (_shown || address.empty())) return;
    _sprite.address = address;
    SetSprite(address.empty() ? nullptr : Pictures::Load(address));
}

void Picture::SetSprite(SpritePtr sprite) {
    _shown = std::move(sprite);
    _waits = IsLoading();
    _wasMissed = false;
    _arrival.Kill();
    _presence = 1;
    MarkChanged();
    if (_shown) LayoutGroup::MarkDirtyAround(GetObject());
}

bool Picture::HasChangedItself() {
    if (!_waits) return false;
    if (IsLoading()) {
        _wasMissed = true;
        return false;
    }
    _waits = false;
    if (_wasMissed) {
        _presence = 0;
        _arrival = TweenTo<float>(this, 0, 1, 0.2f, [this](float presence) { _presence = presence; });
    }
    return true;
}

void Picture::SetTexture(TexturePtr texture) {
    SetSprite(texture ? std::make_shared<Sprite>(std::move(texture)) : nullptr);
}

void Picture::SetAmount(float amount) {
    amount = std::clamp(amount, 0.f, 1.f);
    if (_amount == amount) return;
    _amount = amount;
    MarkChanged();
}

float Picture::PreferredHeight(float width) const {
    return _shown && _shown->size.x > 0 ? _shown->size.y * (width > 0 ? width / _shown->size.x : 1) : 0;
}

void Picture::SetMiddle(float x) {
    if (_middle == x) return;
    _middle = x;
    MarkChanged();
}

Vec2 Picture::PointToKeep(Box area) const {
    if (!_middle) return _keep;
    const Vec2 scale = area.Size() / glm::max(_shown->size, Vec2(1));
    const float shown = scale.x / std::max({scale.x, scale.y, 1e-6f});
    if (shown >= 1) return _keep;
    return {std::clamp((*_middle - shown / 2) / (1 - shown), 0.0f, 1.0f), _keep.y};
}

void Picture::Build(Mesh& mesh) {
    if (!_shown || _shown->IsLoading()) return;
    Box area = GetObject().transform.Rect();
    if (_fit == PictureFit::Inside && _shown->size.x > 0 && _shown->size.y > 0) {
        const Vec2 size = _shown->size * std::min(area.Size().x / _shown->size.x, area.Size().y / _shown->size.y);
        area = {area.Center() - size * 0.5f, area.Center() + size * 0.5f};
    }
    if (_slices != Vec4(0)) mesh.AddSliced(area, *_shown, _slices, GetColor());
    else if (_fit == PictureFit::Cover) mesh.AddSpriteCut(area, *_shown, GetColor(), _radius, PointToKeep(area));
    else mesh.AddSprite(area, *_shown, GetColor(), _radius);
    if (_amount < 1) Cut(mesh, area);
}

namespace {

// Cuts triangles along a line and keeps the side where `distance` is positive.
void CutTriangles(Mesh& mesh, const std::function<float(Vec2)>& distance) {
    const auto between = [](const Vertex& a, const Vertex& b, float share) {
        Vertex middle = a;
        middle.position = glm::mix(a.position, b.position, share);
        middle.uv = glm::mix(a.uv, b.uv, share);
        middle.uv2 = glm::mix(a.uv2, b.uv2, share);
        return middle;
    };
    std::vector<uint32_t> kept;
    for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
        std::vector<uint32_t> shape;
        for (int corner = 0; corner < 3; ++corner) {
            const uint32_t a = mesh.triangles[i + size_t(corner)], b = mesh.triangles[i + size_t(corner + 1) % 3];
            const float from = distance(Vec2(mesh.vertices[a].position)), to = distance(Vec2(mesh.vertices[b].position));
            if (from >= 0) shape.push_back(a);
            if ((from >= 0) != (to >= 0)) {
                shape.push_back(uint32_t(mesh.vertices.size()));
                mesh.vertices.push_back(between(mesh.vertices[a], mesh.vertices[b], from / (from - to)));
            }
        }
        for (size_t corner = 2; corner < shape.size(); ++corner)
            kept.insert(kept.end(), {shape[0], shape[corner - 1], shape[corner]});
    }
    mesh.triangles = std::move(kept);
}

}  // namespace

void Picture::Cut(Mesh& mesh, Box area) const {
    const Vec2 size = area.Size(), center = area.Center();
    switch (_amountFrom) {
        case AmountFrom::Left: return CutTriangles(mesh, [&](Vec2 p) { return area.min.x + size.x * _amount - p.x; });
        case AmountFrom::Right: return CutTriangles(mesh, [&](Vec2 p) { return p.x - area.max.x + size.x * _amount; });
        case AmountFrom::Bottom: return CutTriangles(mesh, [&](Vec2 p) { return area.min.y + size.y * _amount - p.y; });
        case AmountFrom::Top: return CutTriangles(mesh, [&](Vec2 p) { return p.y - area.max.y + size.y * _amount; });
        case AmountFrom::Around: break;
    }
    // Half planes: right of the upright line, and behind the hand that turns clockwise.
    const float angle = _amount * 2 * std::numbers::pi_v<float>;
    const Vec2 hand(std::sin(angle), std::cos(angle));
    const auto right = [&](Vec2 p) { return p.x - center.x; };
    const auto behind = [&](Vec2 p) { return hand.x * (p.y - center.y) - hand.y * (p.x - center.x); };
    Mesh rest = mesh;
    CutTriangles(mesh, right);
    if (_amount < 0.5f) return CutTriangles(mesh, behind);
    CutTriangles(rest, [&](Vec2 p) { return -right(p); });
    CutTriangles(rest, behind);
    const auto first = uint32_t(mesh.vertices.size());
    mesh.vertices.insert(mesh.vertices.end(), rest.vertices.begin(), rest.vertices.end());
    for (const uint32_t corner : rest.triangles) mesh.triangles.push_back(first + corner);
}

}  // namespace engine
