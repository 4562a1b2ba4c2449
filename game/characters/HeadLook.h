// Lets somebody look some way: the eyes are there first, then head and shoulders follow. Who follows fingers looks at the
// player while there is none, and now and then at something else for a moment.
#pragma once

#include "engine/model/ModelView.h"
#include "game/characters/EyeLook.h"
#include "game/characters/SoftValue.h"

namespace game {

class HeadLook : public Component {
  public:
    // To the right and up as the player sees it; 1 is as far as the head likes to go. Without the head only the eyes go.
    void SetWay(Vec2 way, bool withHead = true) { _way = way, _withHead = withHead; }

    void Arrive();  // she has looked there all along
    void Reset() { _shownGaze.reset(); }  // the eyes are another model's

    FIELDS(HeadLook, (), _view, _eyeLook, _effect, _followsFinger)

  private:
    void Author() override;
    void Wake() override;
    void Update() override;
    Vec2 Wanted() const;
    void Wander(float seconds);

    Ref<ModelView> _view;
    Ref<EyeLook> _eyeLook;
    float _effect = 1;  // how far the head goes
    bool _followsFinger = false;
    std::optional<Vec2> _target;  // the finger in the window
    std::optional<Vec2> _way;
    bool _withHead = true;
    float _forgets = 0;  // seconds until the finger is no longer interesting
    float _untilGlance = 3;
    // To the right and up, -1..1.
    Vec2 _gaze{0}, _glance{0};
    std::optional<Vec2> _shownGaze;
    SoftValue<Vec2> _head;
};

}  // namespace game
