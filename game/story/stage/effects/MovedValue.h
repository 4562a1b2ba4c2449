// One number of an object that effects move: of its place, its angles, its size or its colour, or a field of one of its
// components. Places are in pixels, wherever the object is.
#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

class MovedValue {
  public:
    enum Kind { Position, WorldPosition, Angle, Scale, TweenColor, AnimationColor };
    // The part is 0 to 2 for x, y and z, or 0 to 3 for red, green, blue and alpha.
    MovedValue(Object& object, Kind kind, int part) : _object(&object), _kind(kind), _part(part) {}
    // "Blur" "blurSize"; none if the object has no such component, or the component no such number.
    static std::optional<MovedValue> Find(Object& object, std::string_view component, std::string_view field);

    int Part() const { return _part; }
    bool IsFieldOf(const Component& component) const { return _field && _component == &component; }
    float Get() const;
    void Set(float value) const;
    // The same number, though it may be told in the parent here and in the world there.
    bool operator==(const MovedValue& other) const;

  private:
    Vec4 Read() const;
    void Write(const Vec4& value) const;
    Vec3 PixelsOfUnit() const;
    float UsualScale() const;

    Object* _object;
    Kind _kind;
    int _part;
    float* _field = nullptr;
    Ref<Component> _component;  // whose field it is; an effect may end before what moves it
};

}  // namespace game
