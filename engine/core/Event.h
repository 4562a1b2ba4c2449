// Callbacks in order of subscription, and values that tell their watchers when they change.
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Ref.h"

namespace engine {

// Ends a subscription by hand. Letting it go changes nothing: most subscriptions end with their owner.
class Subscription {
  public:
    Subscription() = default;
    explicit Subscription(std::shared_ptr<bool> ended) : _ended(std::move(ended)) {}
    void End() {
        if (_ended) *_ended = true;
    }

  private:
    std::shared_ptr<bool> _ended;
};

// Raised synchronously. Callbacks may subscribe, unsubscribe and raise again meanwhile; one that
// joins during a raise hears the next one. A callback that throws is logged and the others still run.
template <class... Args>
class Event {
  public:
    using Callback = std::function<void(Args...)>;

    Event() = default;
    Event(const Event&) {}  // a copied object has no listeners
    Event& operator=(const Event&) { return *this; }

    // The subscription ends when the owner is destroyed.
    template <class Call>
    Subscription Subscribe(const Tracked* owner, Call callback) {
        return Add(LifeRef(owner), std::move(callback));
    }
    template <class Call>
    Subscription Subscribe(Call callback) {
        return Add(LifeRef(), std::move(callback));
    }

    void Raise(Args... args) {
        const size_t count = _slots.size();
        ++_raising;
        for (size_t i = 0; i < count; ++i) {
            Slot* slot = _slots[i].get();
            if (slot->IsLive()) Guarded("an event's callback", [&] { slot->callback(args...); });
        }
        if (--_raising == 0) DropEnded();
    }
    void operator()(Args... args) { Raise(args...); }

    void Clear() {
        for (auto& slot : _slots) *slot->ended = true;
    }

  private:
    struct Slot {
        Callback callback;
        LifeRef owner;
        std::shared_ptr<bool> ended = std::make_shared<bool>(false);
        bool IsLive() const { return !*ended && (!owner.IsSet() || owner.IsAlive()); }
    };

    void DropEnded() {
        std::erase_if(_slots, [](auto& slot) { return !slot->IsLive(); });
    }

    template <class Call>
    Subscription Add(LifeRef owner, Call callback) {
        if constexpr (!std::is_same_v<Call, Callback>)
            static_assert(std::is_void_v<std::invoke_result_t<Call&, Args...>> || std::is_empty_v<Call>,
                          "A coroutine must not live on the captures of a callback, which may be destroyed "
                          "meanwhile: call a member function from it, [this] { OnTap(); }");
        // An event that is hardly ever raised must not keep all that have ever listened.
        if (_raising == 0 && _slots.size() == _slots.capacity()) DropEnded();
        auto slot = std::make_unique<Slot>();
        slot->callback = std::move(callback);
        slot->owner = std::move(owner);
        Subscription subscription(slot->ended);
        _slots.push_back(std::move(slot));
        return subscription;
    }

    std::vector<std::unique_ptr<Slot>> _slots;
    int _raising = 0;
};

// A value with watchers. A new watcher hears the present value at once, then every change. Setting an
// equal value is silent; Publish sends the present one again. Records are held by shared_ptr and so
// compare by identity.
template <class T>
class Observable {
  public:
    Observable() = default;
    explicit Observable(T value) : _value(std::move(value)) {}

    const T& Get() const { return _value; }
    operator const T&() const { return _value; }

    void Set(T value) {
        if (_value == value) return;
        _value = std::move(value);
        Publish();
    }
    Observable& operator=(T value) {
        Set(std::move(value));
        return *this;
    }
    void Publish() {
        const T value = _value;  // a watcher may set the next value
        _changed.Raise(value);
    }

    Subscription Subscribe(const Tracked* owner, std::function<void(const T&)> watcher) {
        Guarded("a value's watcher", [&] { watcher(T(_value)); });
        return _changed.Subscribe(owner, std::move(watcher));
    }
    // As if made anew: nobody watches, nobody is told.
    void Renew(T value = {}) {
        _changed.Clear();
        _value = std::move(value);
    }
    // Changes only, not the present value.
    Subscription SubscribeChanges(const Tracked* owner, std::function<void(const T&)> watcher) {
        return _changed.Subscribe(owner, std::move(watcher));
    }

  private:
    T _value{};
    Event<const T&> _changed;
};

}  // namespace engine
