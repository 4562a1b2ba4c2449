// Stories that lie on the device as files of their own, each with the title that a list shows.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

class LocalScenarioList {
  public:
    class Entity {
      public:
        Entity() = default;
        explicit Entity(std::string name) { SetName(std::move(name)); }

        const std::string& Name() const { return _name; }
        const std::string& Title() const { return _title; }
        void SetName(std::string name) { _title = _name = std::move(name); }  // the title begins as the name
        void SetTitle(std::string title) { _title = std::move(title); }

      private:
        std::string _name, _title;
        FIELDS(Entity, (), _name, _title)
    };

    std::vector<Entity> entities;

    const Entity* FindByName(std::string_view name) const;

    FIELDS(LocalScenarioList, (), entities)
};

}  // namespace game
