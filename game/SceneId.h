// The code of a screen, which is the name of its main scene: "M03_01" is a menu screen, "G03_03" a dialog of the play.
// Nothing lists them: a screen is there as soon as its scene file is.
#pragma once

#include <functional>
#include <string>

#include "game/Game.h"

namespace game {

class SceneId {
  public:
    SceneId() = default;
    SceneId(const char* code) : _name(code) {}
    explicit SceneId(std::string name) : _name(std::move(name)) {}

    const std::string& Name() const { return _name; }
    bool IsNone() const { return _name.empty(); }
    auto operator<=>(const SceneId&) const = default;

    static const SceneId None;

  private:
    std::string _name;
};

inline const SceneId SceneId::None;

}  // namespace game

template <>
struct std::hash<game::SceneId> {
    size_t operator()(const game::SceneId& id) const { return std::hash<std::string>()(id.Name()); }
};
