// Marks beside a head: a drop of sweat, anger, sparkles. Each is a state of the animator on this object, which shows its
// own children; "anger_right" plays "anger" on the other side of the face.
//
// The object lies within the model's view and measures in millimetres: it goes with the head and is as large as the
// artist. It needs the stories' camera, an object with the tag "Pavek3DCamera"; elsewhere it stays hidden.
#pragma once

#include "engine/model/ModelView.h"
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
    // Finds the model, its face and the animator.
    void Reset();

  private:
    void Author() override { Reset(); }
    Task<> Start() override;
    void LateUpdate() override;

    Ref<ModelView> _modelRoot;
    Ref<Animator> _animator;
    Ref<ShapedMesh> _faceMesh;
    Vec3 adjuster{0};                      // from where the marks would be otherwise, metres
    std::vector<Ref<Object>> flipObjects;  // what is read, such as a question mark, isn't mirrored
    std::vector<OffsetObject> _flipOffsetObjects;
    FIELDS(FaceEffect, (), _modelRoot, _animator, _faceMesh, adjuster, flipObjects, _flipOffsetObjects)

    FaceEffectSide _side = FaceEffectSide::LeftFromChara;
};

}  // namespace game
