// What an Animator plays: states, each a timeline of what moves and what is called, and the ways between them.
// A person writes them as a text, assets/clips/NAME.clip:
//
//   Skip -> Idle                    # a trigger, here from every state
//
//   state In
//     0     panel  move 0 -60  alpha 0
//     0.3   panel  move 0 0 OutBack  alpha 1
//     0.5   StartCountUp(3)
//     1     rank,stamp  scale 2 alpha 0
//     1.2   rank,stamp  scale 1 alpha 1
//     3     -> Idle
//
//   state Idle                      # nothing is held: all is as the scene file shows it
//
// A line begins with its time in seconds. What follows is one of these:
//   objects, then properties with their new values and perhaps an Ease with which they get there; "active" changes
//   just then. An object is named as it is below the animated one ("safe/logo"); without a name it is that one itself.
//   a method of the nearest component that lists it, with nothing, a whole number, a text or, parted by commas,
//   several numbers (std::vector<float>).
//   a way: from that time on (without one: at any time) to another state, when all named values hold. "Tapped" is
//   one that is set, "!IsSR" one that isn't, "Pattern=2" one that has this number. A way back to the own state
//   repeats it.
//
// A property that a state moves is given back when a state without it follows: the scene file shows how things look
// in the end, and a clip how they get there.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Math.h"
#include "engine/motion/Ease.h"

namespace engine {

// move: away from where the scene puts it.
enum class ClipProperty { move, scale, angle, size, alpha, color, active };
ENUM_NAMES(ClipProperty, move, scale, angle, size, alpha, color, active)

struct ClipKey {
    float time;
    Vec4 value;
    std::optional<Ease> ease;  // on the way here; none: it changes all at once
};

struct ClipTrack {
    size_t part;  // of ClipSet::parts
    std::vector<ClipKey> keys;

    Vec4 At(float time) const;
};

struct ClipEvent {
    float time;
    std::string method;
    std::string argument;
};

struct ClipCondition {
    std::string name;
    int value;
    bool isEqual;  // or else it must differ
};

struct ClipWay {
    float time;
    std::vector<ClipCondition> conditions;
    std::string state;
};

struct ClipState {
    std::string name;
    float seconds = 0;  // the last time in its lines
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;  // in order of time
    std::vector<ClipWay> ways;
};

struct ClipSet {
    struct Part {
        std::string path;
        ClipProperty property;
        bool operator==(const Part&) const = default;
    };
    std::vector<Part> parts;  // all that its states move
    std::vector<ClipState> states;
    std::vector<ClipWay> ways;  // from every state

    const ClipState* Find(std::string_view state) const;

    // Throws std::runtime_error with a line for each mistake: "clips/Title.clip:12: ...".
    static ClipSet Read(std::string_view text, const std::string& name);
    // Shared by everyone who plays it.
    static std::shared_ptr<const ClipSet> Load(const std::string& name);
};

}  // namespace engine
