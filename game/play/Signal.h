// Listeners for what happens many times a second: joining costs no memory once the list has grown, and
// raising costs a plain call.
//
//   note.Judged.Add<&LaneEffects::OnJudged>(this);
#pragma once

namespace game {

template <class... Args>
class Signal {
  public:
    // Called in the order of joining. The listener must outlive the signal's use or be cleared.
    template <auto Method, class T>
    void Add(T* listener) {
        _listeners.push_back(
            {listener, [](void* object, Args... args) { (static_cast<T*>(object)->*Method)(args...); }});
    }
    void Raise(Args... args) const {
        for (size_t i = 0; i < _listeners.size(); ++i) _listeners[i].call(_listeners[i].object, args...);
    }
    void Clear() { _listeners.clear(); }
    void Reserve(size_t count) { _listeners.reserve(count); }

  private:
    struct Listener {
        void* object;
        void (*call)(void* object, Args... args);
    };
    std::vector<Listener> _listeners;
};

}  // namespace game
