// What a figure does: one animation goes over into the next. What repeats goes on until it is asked to end; then, or when
// it is over, the figure comes back to rest.
//
//   _motion.SetRest("idle");
//   _motion.Play("wave");
//   _motion.SetEnd(true);     // she lowers her arm
#pragma once

#include "engine/core/Event.h"
#include "engine/model/Figure.h"

namespace engine {

class FigureMotion {
  public:
    explicit FigureMotion(ModelPtr model) : _model(std::move(model)) {}

    // What is done when there is nothing else. Unknown names change nothing, here and below.
    void SetRest(std::string_view animation);
    // From its beginning, also when it is under way already. True when there is such a one. Mirrored: left is right.
    bool Play(std::string_view animation, bool isMirrored = false);
    // As if it had been so before: no way from another pose.
    void Arrive();
    // Goes on with what another figure does, as far as this one can do it.
    void GoOnFrom(const FigureMotion& other);
    bool Has(std::string_view animation) const { return _model->FindAnimation(animation); }
    // Asks what runs to end; false lets it go on. Each Play begins with false.
    void SetEnd(bool ends) { _ends = ends; }
    // What was played last and hasn't come to its end; empty at rest.
    std::string_view Playing() const;
    // The same, if it goes on until it is asked to end.
    std::string_view Repeating() const;

    // Breath goes on below everything, but for animations that have their own. `layer` 0 is what is played, 1 what is
    // added.
    void SetAdded(std::string_view animation) { _added = _model->FindAnimation(animation); }
    void SetLayerWeight(int layer, float weight) { _weights[size_t(layer)] = weight; }
    // An animation begins.
    Event<const Model::Animation&> Entered;

    void Advance(float seconds);
    void Pose(Figure& figure) const;

  private:
    struct Layer {
        const Model::Animation* animation;
        float time = 0, share = 0;  // how much of the pose is this one's
        bool isMirrored = false;
    };
    void Begin(const Model::Animation& animation, bool isMirrored = false);

    ModelPtr _model;
    const Model::Animation* _rest = nullptr;
    std::vector<Layer> _layers;  // the newest last
    bool _ends = false;
    const Model::Animation* _added = nullptr;
    float _addedTime = 0, _addedShare = 1;  // moves towards its weight
    std::array<float, 2> _weights{1, 1};
};

}  // namespace engine
