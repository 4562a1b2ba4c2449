// What gives an object its looks and behaviour.
#pragma once

#include <any>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/Class.h"
#include "engine/core/Routine.h"
#include "engine/core/Task.h"

namespace engine {

class Object;
class World;
class Scene;

// The hooks run in this order: construction and injection, Wake (once, also on inactive objects),
// OnEnable, Start (once, in the first active frame, before any step), the steps of every frame,
// OnDisable, OnDestroy. OnEnable and OnDisable come with every change of activity.
class Component : public Tracked, public std::enable_shared_from_this<Component> {
  public:
    Component(const Component&) = delete;
    virtual ~Component();

    // Makes T known to scene files under its name; FIELDS calls it.
    template <class T>
    static void RegisterClass(std::string_view name) {
        AddClass(MakeClassInfo<T>(name));
    }

    // Throws DeadHandle in a flow that has outlived its component.
    Object& GetObject() const {
        if (!_object) throw DeadHandle();
        return *_object;
    }
    Scene& GetScene() const;
    // Short cuts to the object's look-ups; they return none where there is no such component.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInParent() const;

    bool IsEnabled() const { return _enabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const { return _live; }

    RoutineHandle StartRoutine(Routine routine, std::string name = {});
    void StopRoutine(std::string_view name);
    void StopAllRoutines();

    // Cancelled when this component is destroyed.
    CancelToken DestroyToken() const { return CancelToken(this); }

    // Calls the method of that name if the class lists it in METHODS. False when it does not.
    virtual bool Call(std::string_view method, const std::any& argument);
    virtual bool HasMethod(std::string_view method) const;

    void RunAuthor() { Author(); }

  protected:
    Component() = default;

    // Collects what lies below it, when a scene is built from its file; clones copy the result. Runs
    // before any Wake, on the children first.
    virtual void Author() {}
    virtual void Wake() {}
    virtual void OnEnable() {}
    virtual Task<> Start() { return {}; }
    virtual void FixedStep() { _steps &= ~FixedSteps; }  // a class without the step isn't asked again
    virtual void Update() { _steps &= ~Updates; }
    virtual void LateUpdate() { _steps &= ~LateUpdates; }
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    // The application: its window gains or loses the focus, it is put to sleep, it ends.
    virtual void OnAppFocus(bool) {}
    virtual void OnAppPause(bool) {}
    virtual void OnAppQuit() {}

  private:
    friend class Object;
    friend class World;
    friend class StepList;
    friend class BuildScope;
    friend struct detail::RoutinePromise;
    friend void detail::StopFlow(detail::RoutineFlow);
    enum : unsigned char { FixedSteps = 1, Updates = 2, LateUpdates = 4 };

    void RefreshLive();
    void RunWake();
    void RunDestroy();

    Object* _object = nullptr;
    std::vector<detail::RoutineFlow> _routines;
    bool _enabled = true;
    bool _awake = false;
    bool _live = false;  // enabled and active: between OnEnable and OnDisable
    bool _startQueued = false;
    bool _started = false;
    unsigned char _steps = FixedSteps | Updates | LateUpdates;
};

namespace detail {
template <class Class, class Result, class Argument>
bool CallMethod(Class& object, Result (Class::*method)(Argument), const std::any& argument) {
    using Value = std::remove_cvref_t<Argument>;
    if (const Value* value = std::any_cast<Value>(&argument)) {
        (void)(object.*method)(*value);
        return true;
    }
    if constexpr (std::is_same_v<Value, std::any>) {
        (void)(object.*method)(argument);
        return true;
    }
    return false;
}
template <class Class, class Result>
bool CallMethod(Class& object, Result (Class::*method)(), const std::any&) {
    (void)(object.*method)();
    return true;
}
}  // namespace detail

// Lists the methods that messages, scene files and clip events may call by name; nothing else of the
// class can be reached from outside. A method takes nothing or one value.
#define METHODS(Class, Base, ...)                                                  \
    bool Call(std::string_view method, const std::any& argument) override {        \
        using Self = Class;                                                        \
        static_assert(std::is_same_v<typename decltype(registered_)::Type, Class>, \
                      "a class with METHODS needs FIELDS");                        \
        FIELDS_EACH(METHODS_ENTRY, __VA_ARGS__)                                    \
        return Base::Call(method, argument);                                       \
    }                                                                              \
    bool HasMethod(std::string_view method) const override {                       \
        FIELDS_EACH(METHODS_NAME, __VA_ARGS__)                                     \
        return Base::HasMethod(method);                                            \
    }
#define METHODS_ENTRY(name) \
    if (method == #name) return ::engine::detail::CallMethod(*this, &Self::name, argument);
#define METHODS_NAME(name) \
    if (method == #name) return true;

// A method of some component, chosen in a scene file: click="Return".
struct MethodRef {
    Ref<Component> target;
    std::string method;
    FIELDS(MethodRef, (), target, method)

    bool IsSet() const { return bool(target); }
    void Call(const std::any& argument = {}) const {
        if (target) target->Call(method, argument);
    }
};

}  // namespace engine
