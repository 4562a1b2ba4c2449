#include "game/menu/decks/AutoFormationModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<AutoFormationModel>(); });

std::vector<std::string> AutoFormationModel::GetTypes() const {
    std::map<int, std::string> types;
    for (const auto& type : GetMasterSubSystem().cardTypes.GetAll()) types.try_emplace(type->image_no, type->type);
    std::vector<std::string> sorted;
    for (const auto& [picture, type] : types) sorted.push_back(type);
    return sorted;
}

std::vector<std::string> AutoFormationModel::GetUnits() const {
    std::vector<std::string> units;
    for (const auto& unit : GetMasterSubSystem().units.GetAll())
        if (!GetMasterSubSystem().characterUnits.GetByUnitId(unit->id).empty()) units.push_back(unit->id);
    return units;
}

}  // namespace game
