#include "game/master/LocalScenarioList.h"

#include <algorithm>

namespace game {

const LocalScenarioList::Entity* LocalScenarioList::FindByName(std::string_view name) const {
    auto found = std::ranges::find(entities, name, &Entity::Name);
    return found == entities.end() ? nullptr : &*found;
}

}  // namespace game
