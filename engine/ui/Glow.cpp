#include "engine/ui/Glow.h"

namespace engine {

void Glow::ModifyMesh(Mesh& mesh, const Graphic&) {
    for (Vertex& vertex : mesh.vertices) vertex.glow = uint8_t(std::clamp(_power, 0.0f, 1.0f) * 255);
}

}  // namespace engine
