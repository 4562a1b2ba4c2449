// Plays named movements of an object and what lies below it, written as a text file.
//
// assets/clips/Judge.json:
//   {"states": [{"name": "Perfect", "seconds": 0.5,
//     "tracks": [{"path": "word", "property": "scale", "ease": "OutBack", "keys": [[0, 0.4], [0.15, 1]]},
//                {"path": "word", "property": "alpha", "keys": [[0.3, 1], [0.5, 0]]}],
//     "events": [{"time": 0.1, "method": "Sparkle"}]}]}
#pragma once

#include <memory>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/motion/Tween.h"

namespace engine {

enum class ClipProperty { position, scale, angle, size, alpha, color, active };
ENUM_NAMES(ClipProperty, position, scale, angle, size, alpha, color, active)

struct ClipTrack {
    std::string path;  // names below the animated object, parted by slashes; empty: the object itself
    ClipProperty property = ClipProperty::alpha;
    Ease ease = Ease::OutQuad;             // between two keys
    std::vector<std::vector<float>> keys;  // time, then the value: one number, x y, or r g b a
    FIELDS(ClipTrack, (), path, property, ease, keys)
};

// A method that a component on the animated object lists, called when its time is reached.
struct ClipEvent {
    float time = 0;
    std::string method;
    std::string argument;
    FIELDS(ClipEvent, (), time, method, argument)
};

struct ClipState {
    std::string name;
    float seconds = 0;
    bool loop = false;
    std::string next;  // what follows when it has ended; nothing: it stays at its end
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;
    FIELDS(ClipState, (), name, seconds, loop, next, tracks, events)
};

struct ClipSet {
    std::vector<ClipState> states;
    FIELDS(ClipSet, (), states)

    // Shared by everyone who plays it. A file that cannot be read is logged once and has no states.
    static std::shared_ptr<const ClipSet> Load(const std::string& name);
};

class Animator : public Component {
  public:
    // From its beginning, also when it is playing already. Unknown names are logged and change nothing.
    void Play(std::string_view state, float start = 0);
    void Stop();
    bool IsPlaying() const { return _state && !_ended; }
    const std::string& StateName() const;
    float StateTime() const { return _time; }

    float speed = 1;
    Event<> Ended;  // a state has come to its end and nothing follows

  private:
    std::string _clips;
    std::string _play;  // begins with each activation
    FIELDS(Animator, (), _clips, _play, speed)

    struct Target {
        const ClipTrack* track;
        Ref<Object> object;
        Fadeable* fade;
        Tintable* tint;
    };

    void Wake() override;
    void OnEnable() override;
    void Advance(float seconds);
    void Show();
    // Calls what lies between that time and now. False when a call has stopped the movement or begun another.
    bool RaiseSince(float time);

    std::shared_ptr<const ClipSet> _set;
    const ClipState* _state = nullptr;
    std::vector<Target> _targets;
    float _time = 0;
    bool _ended = true;
};

}  // namespace engine
