// The shapes of a mesh as other components see them: the object of that name below a ModelView. Weights are 0 (off) to 100.
#pragma once

#include "engine/core/Object.h"

namespace engine {

class ShapedMesh : public Component {
  public:
    // None until the model has arrived.
    int Count() const { return int(_names.size()); }
    // Out of range there is nothing: weights are 0 there, and setting them does nothing.
    float Weight(int shape) const { return IsThere(shape) ? _weights[size_t(shape)] : 0; }
    void SetWeight(int shape, float weight) {
        if (IsThere(shape)) _weights[size_t(shape)] = weight;
    }
    int Find(std::string_view name) const;  // -1: none
    void SetShapes(std::vector<std::string> names);
    // The size of the mesh at rest, in metres.
    Vec3 size{0};

    FIELDS(ShapedMesh, ())

  private:
    bool IsThere(int shape) const { return shape >= 0 && shape < Count(); }

    std::vector<std::string> _names;
    std::vector<float> _weights;
};

}  // namespace engine
