#include "game/story/stage/effects/MovedValue.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Canvas.h"
#include "game/story/stage/AdvEffectColor.h"
#include "game/story/stage/AdvGraphicLayer.h"

namespace game {

static constexpr float pixelsToUnits = 100;

static Vec4 ToVector(const Color& color) { return {color.r, color.g, color.b, color.a}; }

std::optional<MovedValue> MovedValue::Find(Object& object, std::string_view component, std::string_view field) {
    const ClassInfo* kind = FindClass(component);
    for (auto& candidate : object.Components()) {
        if (!kind || !kind->cast(*candidate)) continue;
        for (const FieldInfo& info : kind->fields(*candidate)) {
            if (info.name != field || !info.As<float>()) continue;
            MovedValue value(object, Position, 0);
            value._field = info.As<float>();
            value._component = *candidate;
            return value;
        }
    }
    return {};
}

bool MovedValue::operator==(const MovedValue& other) const {
    const auto kind = [](const MovedValue& value) {
        if (value._kind == AnimationColor && !value._object->Get<AdvEffectColor>()) return TweenColor;
        return value._kind == WorldPosition ? Position : value._kind;
    };
    return _object == other._object && kind(*this) == kind(other) && _part == other._part && _field == other._field;
}

// A hundred pixels are one unit of the world; layers have units of their own. Windows count in pixels themselves.
Vec3 MovedValue::PixelsOfUnit() const {
    const Object* parent = _object->Parent();
    if (_kind == WorldPosition || !parent) return Vec3(pixelsToUnits);
    // As in the columns Arg4 and Arg5, however large the layer is.
    if (const auto* picture = _object->Get<AdvGraphicObject>()) return Vec3(1 / picture->Layer()->Pixel());
    if (_object->Get<AdvGraphicLayer>()) return Vec3(pixelsToUnits);  // as in their sheet
    const auto* canvas = parent->GetInParent<Canvas>();
    if (canvas && canvas->Space() == CanvasSpace::Window) return Vec3(1);
    const Mat4& place = parent->transform.WorldMatrix();
    return glm::max(Vec3(glm::length(place[0]), glm::length(place[1]), glm::length(place[2])), 0.0001f) * pixelsToUnits;
}

// Layers that count in pixels are small: twice as large is 2 for them, too.
float MovedValue::UsualScale() const {
    const auto* layer = _object->Get<AdvGraphicLayer>();
    return layer ? 1 / (layer->Pixel() * pixelsToUnits) : 1;
}

Vec4 MovedValue::Read() const {
    const Transform& place = _object->transform;
    switch (_kind) {
        case Position: return Vec4(place.LocalPosition() * PixelsOfUnit(), 0);
        case WorldPosition: return Vec4(place.Position() * PixelsOfUnit(), 0);
        case Angle: return Vec4(place.LocalAngles(), 0);
        case Scale: return Vec4(place.LocalScale() / UsualScale(), 0);
        case AnimationColor:
            if (const auto* color = _object->Get<AdvEffectColor>()) return ToVector(color->AnimationColor());
            break;
        case TweenColor:
            if (const auto* color = _object->Get<AdvEffectColor>()) return ToVector(color->TweenColor());
            break;
    }
    // Windows have no colour of effects.
    if (const auto* tint = _object->Get<Tintable>()) return ToVector(tint->GetColor());
    const auto* fade = _object->Get<Fadeable>();
    return Vec4(1, 1, 1, fade ? fade->Alpha() : 1);
}

void MovedValue::Write(const Vec4& value) const {
    Transform& place = _object->transform;
    const Color color{value.x, value.y, value.z, value.w};
    auto* effect = _object->Get<AdvEffectColor>();
    switch (_kind) {
        case Position: return place.SetLocalPosition(Vec3(value) / PixelsOfUnit());
        case WorldPosition: return place.SetPosition(Vec3(value) / PixelsOfUnit());
        case Angle: return place.SetLocalAngles(value);
        case Scale: return place.SetLocalScale(Vec3(value) * UsualScale());
        case AnimationColor:
            if (effect) return effect->SetAnimationColor(color);
            break;
        case TweenColor:
            if (effect) return effect->SetTweenColor(color);
            break;
    }
    if (auto* tint = _object->Get<Tintable>()) tint->SetColor(color);
    else if (auto* fade = _object->Get<Fadeable>()) fade->SetAlpha(color.a);
}

float MovedValue::Get() const {
    if (!_field) return Read()[_part];
    return _component ? *_field : 0;
}

void MovedValue::Set(float value) const {
    if (_field) {
        if (_component) *_field = value;
        return;
    }
    Vec4 all = Read();
    all[_part] = value;
    Write(all);
}

}  // namespace game
