// Blinks now and then, and when it is asked to. Eyes that an expression closes are left alone.
#pragma once

#include "game/characters/Face.h"

namespace game {

enum class BlinkPhase { Closing, Closed, Opening, Opened };

class EyeBlink2 : public Component {
  public:
    void Blink();
    void Open() { _remaining = 0; }  // at once
    void Reset();

  private:
    static constexpr float closing = 0.1f, closed = 0.17f, opening = 0.1f;  // seconds

    void Author() override { Reset(); }
    Task<> Start() override;
    void LateUpdate() override;
    void BlinkByChance(float seconds);
    bool IsShut(int shape) const;  // eyes that look so are closed
    BlinkPhase Phase() const;

    Ref<ShapedMesh> _faceMeshRenderer;
    int _BlendShapeIndex = 18;
    std::vector<int> _BlendIgnore;
    FIELDS(EyeBlink2, (), _faceMeshRenderer, _BlendShapeIndex, _BlendIgnore)

    float _remaining = 0, _untilChance = 0;  // seconds
    std::optional<BlinkPhase> _phase;        // that is shown; none: not yet with this face
};

}  // namespace game
