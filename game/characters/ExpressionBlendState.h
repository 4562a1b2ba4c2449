// One expression on its way: where its three shapes came from and where they go.
#pragma once

#include "game/characters/Face.h"

namespace game {

class ExpressionBlendState {
  public:
    std::optional<FaceSet> CurrentSet;
    float StartEyebrow = 0, StartEye = 0, StartMouth = 0;
    float TargetEyebrow = 0, TargetEye = 0, TargetMouth = 0;

    static float GetShapeWeight(const Face& face, int index) { return face.FaceMesh()->Weight(index); }
    static void SetShapeWeight(const Face& face, int index, float weight) { face.FaceMesh()->SetWeight(index, weight); }

    // From what the face shows now. Share: 1, all of the expression; 0, nothing.
    void Begin(const Face& face, std::optional<FaceSet> set, float share);
    // t: 0 at the beginning, 1 at the end.
    void Apply(const Face& face, float t) const;
};

}  // namespace game
