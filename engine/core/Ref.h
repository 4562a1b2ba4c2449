// Handles to things that can be destroyed while someone still remembers them.
#pragma once

#include <exception>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

namespace engine {

// Thrown when a destroyed thing is used through its handle. Flows often outlive the screen they
// work for; the loop that runs them ends such a flow quietly.
struct DeadHandle : std::exception {
    const char* what() const noexcept override { return "used an object that has been destroyed"; }
};

// Thrown when a handle is used that was never set: mostly a field that its scene file has forgotten.
[[noreturn]] inline void ThrowUnset(const char* handle) {
    throw std::logic_error(std::string("nobody has set the field that is used here: ") + handle);
}

// Base of everything a Ref can point to.
class Tracked {
  public:
    struct Life {
        int refs = 1;
        bool alive = true;
    };

    Life* GetLife() const {
        if (!_life) _life = new Life;
        return _life;
    }

  protected:
    Tracked() = default;
    Tracked(const Tracked&) {}
    Tracked& operator=(const Tracked&) { return *this; }
    // Handles read as none from now on, even if the memory is still in use.
    void EndLife() { GetLife()->alive = false; }
    ~Tracked() {
        if (!_life) return;
        _life->alive = false;
        if (--_life->refs == 0) delete _life;
    }

  private:
    mutable Life* _life = nullptr;
};

// A share in the knowledge whether something still lives.
class LifeRef {
  public:
    LifeRef() = default;
    explicit LifeRef(const Tracked* thing) : _life(thing ? thing->GetLife() : nullptr) { Hold(); }
    LifeRef(const LifeRef& other) : _life(other._life) { Hold(); }
    LifeRef(LifeRef&& other) noexcept : _life(std::exchange(other._life, nullptr)) {}
    LifeRef& operator=(LifeRef other) noexcept {
        std::swap(_life, other._life);
        return *this;
    }
    ~LifeRef() {
        if (_life && --_life->refs == 0) delete _life;
    }

    bool IsSet() const { return _life; }
    bool IsAlive() const { return _life && _life->alive; }

  private:
    void Hold() {
        if (_life) ++_life->refs;
    }
    Tracked::Life* _life = nullptr;
};

// A weak handle: reads as none once its target is destroyed, throws DeadHandle when used then.
// T may be an interface; its objects must then be Tracked themselves.
template <class T>
class Ref {
  public:
    using Target = T;

    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : _target(target), _life(target ? AsTracked(target) : nullptr) {}
    Ref(T& target) : Ref(&target) {}
    template <class Derived>
    requires std::is_convertible_v<Derived*, T*> Ref(const Ref<Derived>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return _life.IsAlive() ? _target : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (_life.IsAlive()) return *_target;
        if (_life.IsSet()) throw DeadHandle();
        ThrowUnset(__PRETTY_FUNCTION__);
    }
    explicit operator bool() const { return _life.IsAlive(); }

    // By identity: two objects may share a name while one fades out.
    bool operator==(const Ref& other) const { return Get() == other.Get(); }
    bool operator==(const T* other) const { return Get() == other; }

  private:
    static const Tracked* AsTracked(const T* target) {
        if constexpr (std::is_convertible_v<const T*, const Tracked*>) return target;
        else return dynamic_cast<const Tracked*>(target);
    }

    T* _target = nullptr;
    LifeRef _life;
};

}  // namespace engine
