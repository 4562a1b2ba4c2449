// Moves an object and what lies below it through the states of a ClipSet, and calls what the clips call.
//
//   <Canvas add="M03_02View Animator" Animator.clips="M03_02" Animator.play="In">
//
//   _animator->SetTrigger("Skip");            // the clip says where that leads
//   while (!_animator->IsIn("Idle")) ...
//
// An object that is switched off gives back what is moved and forgets its values; switched on again it begins anew.
#pragma once

#include <map>
#include <optional>

#include "engine/core/Event.h"
#include "engine/core/Object.h"
#include "engine/motion/ClipSet.h"

namespace engine {

class Animator : public Component {
  public:
    // From its beginning or a later time, also when it is playing already; what was jumped over isn't called.
    // With a fade, what is seen now turns into the state over that time. Unknown names are logged and change nothing.
    void Play(std::string_view state, float seconds = 0, float fade = 0);
    bool IsPlaying() const { return _state && !_ended; }
    const std::string& StateName() const;
    bool IsIn(std::string_view state) const { return StateName() == state; }
    float StateTime() const { return _time; }

    // Values that ways ask for. A trigger holds until a way has used it.
    void SetTrigger(std::string_view name) { _values.insert_or_assign(std::string(name), Value{1, true}); }
    void SetValue(std::string_view name, int value) {
        _values.insert_or_assign(std::string(name), Value{value, false});
    }

    float speed = 1;
    Event<> Ended;  // a state has come to its end and nothing follows

  private:
    std::string _clips;
    std::string _play;  // begins with each activation
    FIELDS(Animator, (), _clips, _play, speed)

    struct Value {
        int number;
        bool isTrigger;
    };
    // What is moved, and the value that it had before.
    struct Held {
        Ref<Object> object;
        std::optional<Vec4> rest;
        Vec4 away{0};  // how far it is moved from there
        bool isMissing = false;
    };

    void Author() override;
    void Wake() override;
    void OnEnable() override;
    void OnDisable() override;
    void Advance(float seconds);
    void Enter(const ClipState& state, float from, float to);
    // Gives back that share of what the state doesn't move.
    void Hold(const ClipState& state, float share);
    void GiveBack(size_t part, float share = 1);
    // Takes it that share of the way from what is seen to the value.
    void Put(size_t part, Vec4 value, float share);
    // Moves it away from where it belongs, which may be elsewhere by now: windows change, and rows grow.
    static void Move(Held& held, Vec4 away);
    void Show(float passed);
    // Calls what lies after that time, up to now. False when a call has begun another movement.
    bool RaiseSince(float time);
    // Takes the first way whose values hold. False when there is none.
    bool Leave(float before);
    bool Take(const ClipWay& way);

    std::shared_ptr<const ClipSet> _set;
    const ClipState* _state = nullptr;
    std::vector<Held> _held;  // as ClipSet::parts
    std::map<std::string, Value, std::less<>> _values;
    float _time = 0;
    float _fade = 0;  // what is left of it
    bool _ended = true;
    unsigned _entries = 0;
};

}  // namespace engine
