// Listeners for what happens many times a second: joining costs no memory once the list has grown, and
// raising costs a plain call.
//
//   note.Judged.Add<&LifeKeeper::OnJudged>(this);
#pragma once

namespace game {

template <class... Args>
class Signal {
  public:
    // Called in the order of joining. The listener must outlive the signal's use or be cleared.
    template <auto Method, class T>
    void Add(T* listener) {
        listeners.push_back(
            {listener, [](void* object, Args... args) { (static_cast<T*>(object)->*Method)(args...); }});
    }
    void Raise(Args... args) const {
        for (size_t i = 0; i < listeners.size(); ++i) listeners[i].call(listeners[i].object, args...);
    }
    void Clear() { listeners.clear(); }
    void Reserve(size_t count) { listeners.reserve(count); }

  private:
    struct Listener {
        void* object;
        void (*call)(void* object, Args... args);
    };
    std::vector<Listener> listeners;
};

}  // namespace game
