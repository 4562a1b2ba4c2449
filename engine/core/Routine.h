// A step-by-step flow that belongs to a component and ends with its activity.
//
//   Routine Blink() {
//       for (;;) { _light->SetEnabled(!_light->IsEnabled()); co_await Seconds(0.5); }
//   }
//   ...
//   StartRoutine(Blink());
//
// The first step runs inside StartRoutine. When the component is disabled or destroyed, or its object
// deactivated, the routine ends where it waits and never resumes.
//
// A routine's own waits are over after all updates of a frame. Where it awaits a task that waits for a frame itself, it
// goes on with that task: before the updates.
#pragma once

#include <string>

#include "engine/core/Task.h"

namespace engine {

class Component;

namespace detail {
// Every wait of a routine goes through here, so that one that has stopped itself ends at its next wait.
template <class Awaiter>
struct RoutineWait;

struct RoutinePromise {
    Component* owner = nullptr;
    std::string name;
    bool running = true;
    bool stopped = false;
    std::shared_ptr<bool> alive = std::make_shared<bool>(true);
    Completion<> finished;

    ~RoutinePromise();
    Routine get_return_object();
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept { return {}; }
    void return_void();
    void unhandled_exception();
    template <class Awaitable>
    auto await_transform(Awaitable&& awaitable) {
        if constexpr (requires { std::forward<Awaitable>(awaitable).operator co_await(); }) {
            using Awaiter = decltype(std::forward<Awaitable>(awaitable).operator co_await());
            return RoutineWait<Awaiter>{*this, std::forward<Awaitable>(awaitable).operator co_await()};
        } else {
            return RoutineWait<Awaitable&&>{*this, std::forward<Awaitable>(awaitable)};
        }
    }
};
using RoutineFlow = std::coroutine_handle<RoutinePromise>;
void StopFlow(RoutineFlow flow);

template <class Awaiter>
struct RoutineWait {
    RoutinePromise& routine;
    Awaiter inner;

    bool await_ready() { return !routine.stopped && inner.await_ready(); }
    void await_suspend(RoutineFlow flow) {
        if (routine.stopped) return flow.destroy();
        routine.running = false;
        inner.await_suspend(flow);
    }
    decltype(auto) await_resume() {
        routine.running = true;
        return inner.await_resume();
    }
};
}  // namespace detail

// What a routine's function returns; nothing runs before it is started.
class [[nodiscard]] Routine {
  public:
    using promise_type = detail::RoutinePromise;
    explicit Routine(detail::RoutineFlow flow) : _flow(flow) {}
    Routine(Routine&& other) noexcept : _flow(std::exchange(other._flow, nullptr)) {}
    ~Routine() {
        if (_flow) _flow.destroy();
    }

  private:
    friend class Component;
    detail::RoutineFlow _flow;
};

// Points to a started routine; harmless when it has ended.
class RoutineHandle {
  public:
    RoutineHandle() = default;
    bool IsRunning() const { return _alive && *_alive; }
    void Stop();
    // Completes when the routine has run to its end; cancelled when it is stopped.
    Task<> Finished() const;

  private:
    friend class Component;
    std::shared_ptr<bool> _alive;
    std::optional<Completion<>> _finished;
    detail::RoutineFlow _flow;
};

}  // namespace engine
