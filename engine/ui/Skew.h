// Leans a panel, a picture or a text to the right: <Panel skew="0.2"/>. Pictures are cut that way but stay upright.
// Fingers meet it where it is seen; a button whose parts lean far takes it, too.
#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class Skew : public CanvasItem, public MeshModifier {
  public:
    // How far to the right that height of the rectangle has moved.
    float Shift(float height) const;

  private:
    void ModifyMesh(Mesh& mesh, const Graphic& graphic) override;

    float _slope = 0.2f;  // sideways for each unit upwards
    float _from = 0.5f;   // the height that stays where it is, as a share: 0 for things whose feet stand in a line
    FIELDS(Skew, (), _slope, _from)
};

}  // namespace engine
