#include "game/characters/ExpressionBlendState.h"

namespace game {

void ExpressionBlendState::Begin(const Face& face, std::optional<FaceSet> set, float share) {
    CurrentSet = std::move(set);
    const Vec3 target = (CurrentSet ? CurrentSet->weights : Vec3(100)) * share;
    StartEyebrow = TargetEyebrow = target.x;
    StartEye = TargetEye = target.y;
    StartMouth = TargetMouth = target.z;
    if (!CurrentSet) return;
    StartEyebrow = GetShapeWeight(face, CurrentSet->Eyebrow());
    StartEye = GetShapeWeight(face, CurrentSet->Eye());
    StartMouth = GetShapeWeight(face, CurrentSet->Mouth());
}

void ExpressionBlendState::Apply(const Face& face, float t) const {
    if (!CurrentSet) return;
    t = std::clamp(t, 0.f, 1.f);
    SetShapeWeight(face, CurrentSet->Eyebrow(), glm::mix(StartEyebrow, TargetEyebrow, t));
    SetShapeWeight(face, CurrentSet->Eye(), glm::mix(StartEye, TargetEye, t));
    SetShapeWeight(face, CurrentSet->Mouth(), glm::mix(StartMouth, TargetMouth, t));
}

}  // namespace game
