// The width of a note on the road, in lane units: lane 0 is the leftmost and reaches from 0 to 1.
#pragma once

#include "engine/core/Fields.h"
#include "game/Game.h"

namespace game {

class NoteLane {
  public:
    NoteLane() = default;
    explicit NoteLane(float leftSide, float length = 1) : _leftSide(leftSide), _length(length) {}

    float LeftSide() const { return _leftSide; }
    float Length() const { return _length; }  // 0: not set
    float RightSide() const { return _leftSide + _length; }
    float Center() const { return _leftSide + _length * 0.5f; }

    // Whether a touch there belongs to the note. Whole lanes count, and the tolerance on both sides.
    bool Contains(float x, float tolerance = 0) const {
        return x >= std::floor(_leftSide) - tolerance && x < std::ceil(RightSide()) + tolerance;
    }

    // Where a note is that moves from here, at beat `from`, to the other lane, at beat `to`.
    NoteLane Lerp(const NoteLane& other, float from, float beat, float to) const {
        const float way = to > from ? std::clamp((beat - from) / (to - from), 0.f, 1.f) : 1.f;
        return NoteLane(_leftSide + (other._leftSide - _leftSide) * way, _length + (other._length - _length) * way);
    }

    FIELDS(NoteLane, (), _leftSide, _length)

  private:
    float _leftSide = 0, _length = 0;
};

}  // namespace game
