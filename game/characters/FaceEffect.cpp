#include "game/characters/FaceEffect.h"

#include "engine/core/World.h"

namespace game {

namespace {
const Quat halfTurn = glm::angleAxis(glm::radians(180.f), Vec3(0, 1, 0));
}

void FaceEffect::Reset() {
    Object* root = GetObject().Parent();
    _modelRoot = root;
    _parent = root ? root->Find("Head") : nullptr;
    _animator = Get<Animator>();
    Object* mesh = root ? root->Find("Face_mesh") : nullptr;
    _faceMesh = mesh ? mesh->Get<ShapedMesh>() : nullptr;
}

Task<> FaceEffect::Start() {
    _camera = World::Current().FindByTag("Pavek3DCamera");
    if (!_camera || !_parent) {
        GetObject().SetActive(false);
        return {};
    }
    GetObject().SetParent(_parent.Get());
    if (_faceMesh) _headOffset = _faceMesh->size * Vec3(0.013f, 0.8f, 0.9f) + adjuster;
    return {};
}

void FaceEffect::Play(std::string_view effect) {
    for (const auto& child : GetObject().Children()) child->SetActive(false);
    std::string name(effect);
    std::ranges::transform(name, name.begin(), [](char letter) { return char(std::tolower(uint8_t(letter))); });
    const bool isRight = name.find("right") != name.npos;
    _side = isRight ? FaceEffectSide::RightFromChara : FaceEffectSide::LeftFromChara;
    for (const auto& object : flipObjects)
        if (object) object->transform.SetLocalRotation(isRight ? halfTurn : Quat(1, 0, 0, 0));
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
    if (!_camera || !_parent || !_modelRoot || (_animator && _animator->IsIn("FaceEffectIdle"))) return;
    const bool isRight = _side == FaceEffectSide::RightFromChara;
    const Quat turn = _camera->transform.Rotation(), root = _modelRoot->transform.Rotation();
    const Vec3 offset = _headOffset * Vec3(isRight ? 1 : -1, 1, 1);
    GetObject().transform.SetRotation(isRight ? turn * halfTurn : turn);
    GetObject().transform.SetPosition(_parent->transform.Position() + root * offset);
}

}  // namespace game
