// Makes a picture or a text add its light to what lies behind, instead of covering it: <Picture add="Glow"/>
#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class Glow : public CanvasItem, public MeshModifier {
    void ModifyMesh(Mesh& mesh, const Graphic& graphic) override;

    float _power = 1;  // 0..1
    FIELDS(Glow, (), _power)
};

}  // namespace engine
