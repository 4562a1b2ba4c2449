#include "engine/model/ShapedMesh.h"

namespace engine {

int ShapedMesh::Find(std::string_view name) const {
    const auto found = std::ranges::find(_names, name);
    return found == _names.end() ? -1 : int(found - _names.begin());
}

void ShapedMesh::SetShapes(std::vector<std::string> names) {
    _names = std::move(names);
    _weights.assign(_names.size(), 0);
}

}  // namespace engine
