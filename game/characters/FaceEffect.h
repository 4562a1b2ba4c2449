// Marks beside a head: a drop of sweat, anger, sparkles. Each is a state of the animator on this object, which shows its
// own children; "anger_right" plays "anger" on the other side of the face.
//
// It needs the stories' camera, an object with the tag "Pavek3DCamera", to turn to. Without one it stays hidden.
#pragma once

#include "engine/model/ShapedMesh.h"
#include "engine/motion/Animator.h"
#include "game/Game.h"

namespace game {

enum class FaceEffectSide { LeftFromChara, RightFromChara };

// A part that lies elsewhere on the other side: x is where on the left, y on the right.
struct OffsetObject {
    Ref<Object> _gameobject;
    Vec2 _offset{0};
    FIELDS(OffsetObject, (), _gameobject, _offset)
};

class FaceEffect : public Component {
  public:
    void Play(std::string_view effect);
    // Finds head, face and animator; the object must lie below the model's root.
    void Reset();

  private:
    void Author() override { Reset(); }
    Task<> Start() override;
    void LateUpdate() override;

    Ref<Object> _modelRoot, _parent;
    Ref<Animator> _animator;
    Ref<ShapedMesh> _faceMesh;
    Vec3 adjuster{0};
    std::vector<Ref<Object>> flipObjects;
    std::vector<OffsetObject> _flipOffsetObjects;
    FIELDS(FaceEffect, (), _modelRoot, _parent, _animator, _faceMesh, adjuster, flipObjects, _flipOffsetObjects)

    FaceEffectSide _side = FaceEffectSide::LeftFromChara;
    Ref<Object> _camera;
    Vec3 _headOffset{0};
};

}  // namespace game
