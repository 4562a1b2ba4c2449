#include "game/characters/FaceEffect.h"

#include "engine/core/Letters.h"
#include "engine/core/World.h"
#include "engine/ui/CanvasGroup.h"

namespace game {

namespace {
const Quat halfTurn = glm::angleAxis(glm::radians(180.f), Vec3(0, 1, 0)), noTurn(1, 0, 0, 0);
}

void FaceEffect::Reset() {
    const Object* root = GetObject().Parent();
    _modelRoot = root ? root->Get<ModelView>() : nullptr;
    _animator = Get<Animator>();
    const Object* mesh = root ? root->Find("Face_mesh") : nullptr;
    _faceMesh = mesh ? mesh->Get<ShapedMesh>() : nullptr;
}

Task<> FaceEffect::Start() {
    if (!_modelRoot || !World::Current().FindByTag("Pavek3DCamera")) GetObject().SetActive(false);
    return {};
}

void FaceEffect::Play(std::string_view effect) {
    // An effect that nobody knows leaves nothing of the one before.
    if (_animator) _animator->Play("FaceEffectIdle");
    for (const auto& child : GetObject().Children()) child->SetActive(false);
    std::string name = ToLower(effect);
    const bool isRight = name.find("right") != name.npos;
    _side = isRight ? FaceEffectSide::RightFromChara : FaceEffectSide::LeftFromChara;
    for (const auto& object : flipObjects)
        if (object) object->transform.SetLocalRotation(isRight ? halfTurn : noTurn);
    for (const OffsetObject& part : _flipOffsetObjects) {
        if (!part._gameobject) continue;
        Transform& place = part._gameobject->transform;
        const Vec3 before = place.LocalPosition();
        place.SetLocalPosition({isRight ? part._offset.y : part._offset.x, before.y, before.z});
    }
    constexpr std::string_view mirrored = "_right";
    for (size_t at; (at = name.find(mirrored)) != name.npos;) name.erase(at, mirrored.size());
    if (_animator) _animator->Play(name);
}

void FaceEffect::LateUpdate() {
    if (!_modelRoot || (_animator && _animator->IsIn("FaceEffectIdle"))) return;
    const bool isRight = _side == FaceEffectSide::RightFromChara;
    // She looks at the player: her left is to the right.
    const Vec3 size = _faceMesh ? _faceMesh->size : Vec3(0);
    const Vec3 beside = (size * Vec3(0.013f, 0.8f, 0.9f) + adjuster) * Vec3(isRight ? -1 : 1, 1, -1);
    const ModelView::Seen seen = _modelRoot->See("Head", beside);
    Transform& place = GetObject().transform;
    place.SetLocalPosition(Vec3(seen.place, 0));
    place.SetLocalRotation(isRight ? halfTurn : noTurn);
    place.SetLocalScale(seen.metre / 1000);
    // She may still come, or be leaving.
    if (auto* group = Get<CanvasGroup>()) group->SetAlpha(_modelRoot->Alpha() * _modelRoot->Tint().a);
}

}  // namespace game
