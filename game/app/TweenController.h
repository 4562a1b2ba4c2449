// Named movements of one rectangle: how a screen, a dialog or the title bar comes and goes.
//
//   <Panel add="TweenController">
//     <tween id="In1" kind="Move" from="0 -80" to="0" seconds="0.3"/>
//     <tween id="In1" kind="Fade" from="0" to="1" seconds="0.2"/>
//     <tween id="Out1" kind="Fade" to="0" seconds="0.2"/>
//   </Panel>
//
// Movements count from the place that the rectangle had at the start.
#pragma once

#include "engine/motion/Tween.h"
#include "game/Game.h"

namespace game {

enum class TweenKind { Move, Scale, Angle, Size, Fade, Color };
ENUM_NAMES(TweenKind, Move, Scale, Angle, Size, Fade, Color)

// One to four numbers, or a colour, as the kind asks for.
struct TweenValue {
    Vec4 value{0};
};
void ReadText(TweenValue& value, std::string_view text);

struct TweenAnimation {
    std::string id;  // several may share one; they start together
    TweenKind kind = TweenKind::Fade;
    std::optional<TweenValue> from;  // none: as it is found
    TweenValue to;
    float seconds = 0.25f, delay = 0;
    Ease ease = Ease::OutCubic;
    int loops = 1;
    Ref<Object> target;  // none: the controller's
    FIELDS(TweenAnimation, (), id, kind, from, to, seconds, delay, ease, loops, target)
};

class TweenController : public Component {
  public:
    // Stops everything and starts the movements of that name.
    void PlayAnim(std::string_view name, bool resetOffset = false);
    // Jumps to the end of those of that name that are playing.
    void Complete(std::string_view name, bool withCallbacks);
    void ResetTargetRectOffset();
    // Views and dialogs leave such a controller to others.
    bool SkipViewSetup() const { return _skipViewSetup; }

    // Those below an object that its view drives.
    static std::vector<Ref<TweenController>> CollectFor(const Object& object);

  private:
    void Wake() override;
    Tween Begin(const TweenAnimation& animation);

    Ref<Object> _target;  // none: its own object
    std::vector<TweenAnimation> _tweens;
    bool _forceUpdateCanvases = false;  // lays everything out before the first play
    bool _startAtAlpha0 = false;        // what fades to something visible begins invisible
    bool _skipViewSetup = false;
    FIELDS(TweenController, (), _target, _tweens, _forceUpdateCanvases, _startAtAlpha0, _skipViewSetup)

    struct Running {
        std::string id;
        Tween tween;
    };
    std::vector<Running> _running;
    Vec2 _restPosition{0}, _restSize{0};
};

}  // namespace game
