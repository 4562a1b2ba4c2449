// Which scenes make up a screen, and on which layer it lies. Scenes that two screens share stay loaded and
// visible when one follows the other.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/core/Fields.h"
#include "game/SceneId.h"

namespace game {

class SceneGroupAsset {
  public:
    struct SceneGroup {
        std::string SceneId;
        int Layer = 0;                   // 0 is the base; higher ones open above it
        std::vector<std::string> Names;  // in loading order, the scene named like the screen among them
        FIELDS(SceneGroup, (), SceneId, Layer, Names)
    };

    void Initialize();  // from assets/data/SceneGroupAsset.json
    // Throws when two rows have the same code.
    void SetGroups(std::vector<SceneGroup> groups);

    // In the order of the file.
    const std::vector<SceneGroup>& SceneGroups() const { return _sceneGroups; }
    const SceneGroup* Find(const game::SceneId& id) const;

  private:
    std::vector<SceneGroup> _sceneGroups;
    std::unordered_map<game::SceneId, size_t> _byId;
    FIELDS(SceneGroupAsset, (), _sceneGroups)
};

}  // namespace game
