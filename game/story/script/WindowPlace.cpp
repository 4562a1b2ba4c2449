#include "game/story/script/WindowPlace.h"

#include "game/story/stage/EndValues.h"

namespace game {

WindowPlace::WindowPlace(Object& window)
    : _window(&window),
      _home(window.transform.AnchoredPosition()),
      _homeAngles(window.transform.LocalAngles()),
      _homeScale(window.transform.LocalScale()) {}

void WindowPlace::Move(Vec2 way, Vec3 angles, Vec3 scale) {
    Transform& place = _window->transform;
    place.SetAnchoredPosition(_home + way);
    place.SetLocalAngles(angles);
    place.SetLocalScale(scale);
}

void WindowPlace::GoHome() {
    EndValues::Finish(*_window);
    Move(Vec2(0), _homeAngles, _homeScale);
}

void WindowPlace::Write(BinaryWriter& writer) const {
    const EndValues end(*_window);
    const Transform& place = _window->transform;
    writer.WriteVector2(place.AnchoredPosition() - _home);
    writer.WriteVector3(place.LocalAngles());
    writer.WriteVector3(place.LocalScale());
}

void WindowPlace::Read(BinaryReader& reader) {
    const Vec2 way = reader.ReadVector2();
    const Vec3 angles = reader.ReadVector3(), scale = reader.ReadVector3();
    Move(way, angles, scale);
}

}  // namespace game
