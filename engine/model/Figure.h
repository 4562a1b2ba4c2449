// A body that stands in space: its pose, its face, and what swings late. Skin() brings the corners of its model there,
// without allocations.
#pragma once

#include "engine/model/Model.h"

namespace engine {

class Figure {
  public:
    explicit Figure(ModelPtr model);

    Mat4 place{1};                  // in space, metres
    Vec3 sun{0.4f, 0.55f, -0.75f};  // where the light comes from

    // A pose is made anew for each picture: from rest, then each animation goes this part of the way that is left.
    void Rest();
    // Mirrored: left is right, for bodies whose two sides are called ...L and ...R.
    void Mix(const Model::Animation& animation, float seconds, float part, bool isMirrored = false);
    // Moves the pose by what this animation does from rest.
    void Add(const Model::Animation& animation, float seconds, float part);
    // Turns a bone more, in the axes of the figure; what hangs on it follows.
    void Turn(int bone, const Quat& turn) { _turns[size_t(bone)] = turn; }
    void SetShape(size_t shape, float amount) { _amounts[shape] = amount; }
    // The same, but nothing in a face jumps: it takes the skin a few hundredths of a second.
    void Approach(size_t shape, float amount, float seconds);
    // Brings all bones to their places. Hair and cloth need `seconds` to get there; a large step puts them there.
    void Settle(float seconds);

    // Where a bone is, from its own axes to space.
    const Mat4& BonePlace(int bone) const { return _places[size_t(bone)]; }
    // A box in space around the whole body.
    std::pair<Vec3, Vec3> Bounds() const { return {_low, _high}; }

    struct Corner {
        Vec3 place;
        float light;  // -1..1: how much the corner faces the sun
        Vec2 pattern;
    };
    void Skin();
    std::span<const Corner> Corners() const { return _corners; }
    const Model& GetModel() const { return *_model; }

  private:
    struct Pose {
        Vec3 place;
        Quat turn;
        Vec3 scale;
    };
    // The end of a swinging bone.
    struct Swing {
        Vec3 place{0}, speed{0};
    };
    // The columns of a joint's matrix, and the sun as the joint sees it: a corner's light is one product then.
    struct Joint {
        std::array<Vec4, 4> matrix;
        Vec4 sun;
    };
    void Follow(size_t bone, float seconds);
    void MoveFace();
    float Shown(size_t shape) const;

    ModelPtr _model;
    std::vector<Pose> _pose;
    std::vector<Quat> _turns;
    std::vector<float> _amounts;
    std::vector<Mat4> _places;
    std::vector<Swing> _swings;
    std::vector<Joint> _joints;
    std::vector<Vec3> _faces;   // places of the corners that shapes can move
    std::vector<float> _reach;  // how far the surface goes from each bone; -1: it has none
    std::vector<Corner> _corners;
    float _lift = 0;  // from the ground to where its file has the origin
    Vec3 _low{0}, _high{0};
};

}  // namespace engine
