#include "game/app/SceneGroupAsset.h"

#include <stdexcept>

#include "engine/core/Assets.h"
#include "engine/data/Json.h"

namespace game {

void SceneGroupAsset::Initialize() {
    const std::string file = "data/SceneGroupAsset.json";
    const auto text = ReadAsset(file);
    if (!text) throw std::runtime_error(file + " is missing");
    SetGroups(ReadJson<SceneGroupAsset>(*text, file)._sceneGroups);
}

void SceneGroupAsset::SetGroups(std::vector<SceneGroup> groups) {
    _sceneGroups = std::move(groups);
    _byId.clear();
    for (size_t i = 0; i < _sceneGroups.size(); ++i)
        if (!_byId.try_emplace(game::SceneId(_sceneGroups[i].SceneId), i).second)
            throw std::runtime_error("the table of scene groups names " + _sceneGroups[i].SceneId + " twice");
}

const SceneGroupAsset::SceneGroup* SceneGroupAsset::Find(const game::SceneId& id) const {
    const auto found = _byId.find(id);
    return found == _byId.end() ? nullptr : &_sceneGroups[found->second];
}

}  // namespace game
