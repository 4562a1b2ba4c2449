// Beside a large picture that is mostly clear: only where there is something to see is drawn. Not for shaders that move the
// picture, nor for rounded ones.
//
//   <Picture sprite="pictures/place/bus/day/near" add="Holes"/>
#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class Holes : public Component, public MeshModifier {
    void ModifyMesh(Mesh& mesh, const Graphic& graphic) override;
    FIELDS(Holes, ())
};

}  // namespace engine
