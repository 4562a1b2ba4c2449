// A place from which an artist can be seen, for the column Cam1. It looks at a part of her body and goes with it.
//
//   <VirtualCamera target="#Neck" from="0.2 0.05 -1.6" seen="0.7"/>
//
// That is for somebody on the left. `across`: from so far away that others who belong to the picture are in it, too.
#pragma once

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

// How a stage is looked at, in metres: x to the right, y up, z away from the reader.
struct StageView {
    Vec3 eye{0, 1, -5}, at{0, 1, 0};
    float seen = 1.5f;  // of the height, where `at` is

    StageView Towards(const StageView& other, float share) const;
    Mat4 Matrix(float aspect) const;
    float Distance() const { return glm::length(at - eye); }
};

class VirtualCamera : public Component {
  public:
    StageView View(float aspect) const;

  private:
    Ref<Object> _target;
    Vec3 _from{0, 0, -2};  // the eye, from the target
    Vec2 _shift{0};        // of the picture's middle, from the target
    float _seen = 1;
    float _across = 0;  // the least that is seen of the width, in metres
    FIELDS(VirtualCamera, (), _target, _from, _shift, _seen, _across)
};

}  // namespace game
