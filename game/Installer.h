// What a part of the game provides to all others, made known by the part itself:
//
//   static const Installer installer([](Container& services) { services.Bind<StorySelectModel>(); });
//
// Everything lives as long as the process. What a player has chosen belongs in SharedValues: the next one finds them
// empty.
#pragma once

#include <functional>

#include "engine/core/Container.h"
#include "game/Game.h"

namespace game {

class Installer {
  public:
    explicit Installer(std::function<void(Container&)> bind);
    // Binds everything that was made known, then lets the services initialise themselves.
    static void InstallAll(Container& services);
};

}  // namespace game
