// Flows that take more than a frame, written as coroutines on the main loop.
//
//   Task<int> Ask() {
//       co_await Delay(500);                        // milliseconds of frame time
//       co_await Until([&] { return !blocked; });   // tested at once, then every frame
//       co_return co_await dialog.Answer();
//   }
//
// A task runs at once up to its first real wait and belongs to nobody: it goes on when its object is
// gone, unless one of its waits holds a cancellation token. Whoever awaits it resumes inside the call
// that completes it. An error that nobody awaits is logged.
//
// A flow that is a member function keeps its object's memory: when a component is destroyed meanwhile,
// its handles read as none and using them ends the flow. A lambda's captures are not kept: hand them to a
// coroutine as parameters.
#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <variant>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Ref.h"

namespace engine {

// A wait that was called off, as opposed to one that ended.
struct Cancelled : std::exception {
    const char* what() const noexcept override { return "the wait was cancelled"; }
};

class WaitList;

// One suspended flow, linked into the list of what it waits for. It lives in the flow's own frame, so
// waiting allocates nothing and a flow that is destroyed leaves the list by itself.
struct Waiter {
    std::coroutine_handle<> flow;
    bool cancelled = false;

    Waiter() = default;
    Waiter(const Waiter&) = delete;
    Waiter& operator=(const Waiter&) = delete;
    ~Waiter() { Leave(); }

    void Leave();
    void ThrowIfCancelled() const {
        if (cancelled) throw Cancelled();
    }

  private:
    friend class WaitList;
    WaitList* _list = nullptr;
    Waiter* _previous = nullptr;
    Waiter* _next = nullptr;
    uint64_t _order = 0;
};

class WaitList {
  public:
    WaitList() = default;
    WaitList(const WaitList&) = delete;
    ~WaitList() { CancelAll(); }

    void Add(Waiter& waiter);
    void ResumeAll();
    void CancelFirst();
    void CancelAll();
    bool IsEmpty() const { return !_first; }

    // Resumes those for whom `ready` says so, in the order in which they began to wait; flows that
    // begin to wait meanwhile come next time.
    template <class Ready>
    void ResumeReady(Ready&& ready) {
        const uint64_t last = _lastOrder;
        for (Waiter* waiter = _first; waiter && waiter->_order <= last; waiter = _cursor) {
            _cursor = waiter->_next;
            if (!ready(*waiter)) continue;
            waiter->Leave();
            waiter->flow.resume();
        }
        _cursor = nullptr;
    }

  private:
    friend struct Waiter;
    Waiter* _first = nullptr;
    Waiter* _last = nullptr;
    Waiter* _cursor = nullptr;  // the next one of a running walk
    uint64_t _lastOrder = 0;
};

// ---- Task -------------------------------------------------------------------------------------

template <class T = void>
class Task;

namespace detail {

// The state of one flow, inside its coroutine frame. The frame lives while the flow runs or a Task
// still points to it.
struct PromiseBase {
    int refs = 1;  // the flow itself, while it runs, and every Task
    bool running = true;
    bool done = false;
    bool errorSeen = false;
    std::exception_ptr error;
    WaitList waiters;
    std::shared_ptr<const void> self;

    PromiseBase() = default;
    template <class Self>
    explicit PromiseBase(const Self& object) {
        if constexpr (requires { object.weak_from_this(); }) self = object.weak_from_this().lock();
    }

    std::suspend_never initial_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }

    struct Final {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        void await_suspend(std::coroutine_handle<Promise> flow) noexcept {
            PromiseBase& promise = flow.promise();
            promise.done = true;
            promise.waiters.ResumeAll();
            promise.running = false;
            // An object may keep the task of its own flow: it must not keep itself alive by that.
            const std::shared_ptr<const void> self = std::move(promise.self);
            Release(flow);
        }
        void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }

    template <class Promise>
    static void Release(std::coroutine_handle<Promise> flow) {
        PromiseBase& promise = flow.promise();
        if (--promise.refs > 0) return;
        if (promise.error && !promise.errorSeen) ReportFailure("a task", promise.error);
        flow.destroy();
    }
};

template <class T>
struct Promise : PromiseBase {
    Promise() = default;
    template <class Self, class... Parameters>
    explicit Promise(const Self& object, const Parameters&...) : PromiseBase(object) {}

    std::optional<T> value;
    Task<T> get_return_object();
    template <class U>
    void return_value(U&& result) {
        value.emplace(std::forward<U>(result));
    }
};

template <>
struct Promise<void> : PromiseBase {
    Promise() = default;
    template <class Self, class... Parameters>
    explicit Promise(const Self& object, const Parameters&...) : PromiseBase(object) {}

    Task<void> get_return_object();
    void return_void() {}
};

}  // namespace detail

template <class T>
class Task {
  public:
    using promise_type = detail::Promise<T>;
    using Handle = std::coroutine_handle<promise_type>;

    Task() = default;  // for Task<>: a finished one
    explicit Task(Handle flow) : _flow(flow) { ++_flow.promise().refs; }
    Task(const Task& other) : _flow(other._flow) {
        if (_flow) ++_flow.promise().refs;
    }
    Task(Task&& other) noexcept : _flow(std::exchange(other._flow, nullptr)) {}
    Task& operator=(Task other) noexcept {
        std::swap(_flow, other._flow);
        return *this;
    }
    ~Task() {
        if (_flow) detail::PromiseBase::Release(_flow);
    }

    bool IsDone() const { return !_flow || _flow.promise().done; }
    bool HasFailed() const { return _flow && _flow.promise().error; }

    // The value of a finished task; throws its error.
    T Result() const {
        if (_flow) {
            promise_type& promise = _flow.promise();
            if (promise.error) {
                promise.errorSeen = true;
                std::rethrow_exception(promise.error);
            }
            if constexpr (!std::is_void_v<T>) {
                if constexpr (std::is_copy_constructible_v<T>)
                    if (promise.refs - promise.running > 1) return *promise.value;  // others may ask too
                return std::move(*promise.value);
            }
        }
        if constexpr (!std::is_void_v<T>) throw std::logic_error("an empty task has no result");
    }

    struct Awaiter : Waiter {
        Task task;
        explicit Awaiter(Task awaited) : task(std::move(awaited)) {}
        bool await_ready() const { return task.IsDone(); }
        void await_suspend(std::coroutine_handle<> awaiting) {
            flow = awaiting;
            task._flow.promise().waiters.Add(*this);
        }
        T await_resume() {
            ThrowIfCancelled();
            return task.Result();
        }
    };
    Awaiter operator co_await() const& { return Awaiter(*this); }
    Awaiter operator co_await() && { return Awaiter(std::move(*this)); }

  private:
    Handle _flow;
};

template <class T>
Task<T> detail::Promise<T>::get_return_object() {
    return Task<T>(std::coroutine_handle<Promise>::from_promise(*this));
}
inline Task<void> detail::Promise<void>::get_return_object() {
    return Task<void>(std::coroutine_handle<Promise>::from_promise(*this));
}

// ---- Completion -------------------------------------------------------------------------------

namespace detail {
// Flows that wait for a completion which never comes are cancelled when the world ends.
struct OpenCompletion {
    OpenCompletion();
    virtual ~OpenCompletion();
    OpenCompletion(const OpenCompletion&) = delete;
    static void CancelAll();

    WaitList waiters;
    bool done = false;
    std::exception_ptr error;
    OpenCompletion *previous = nullptr, *next = nullptr;
};
}  // namespace detail

// A result that somebody else delivers: a tapped button, an answer from the server. The first result,
// error or cancellation wins; later ones are ignored. Copies share the result.
template <class T = void>
class Completion {
  public:
    template <class... Value>
    void SetResult(Value&&... value) const {
        if (_state->done) return;
        if constexpr (!std::is_void_v<T>) _state->value.emplace(std::forward<Value>(value)...);
        Finish();
    }
    void SetError(std::exception_ptr error) const {
        if (_state->done) return;
        _state->error = std::move(error);
        Finish();
    }
    void Cancel() const { SetError(std::make_exception_ptr(Cancelled())); }
    bool IsDone() const { return _state->done; }

    struct Awaiter;
    Awaiter operator co_await() const { return Awaiter(_state); }

  private:
    struct State : detail::OpenCompletion {
        std::optional<std::conditional_t<std::is_void_v<T>, std::monostate, T>> value;
    };
    void Finish() const {
        const auto state = _state;  // a waiter may destroy this completion
        state->done = true;
        state->waiters.ResumeAll();
    }
    std::shared_ptr<State> _state = std::make_shared<State>();
};

template <class T>
struct Completion<T>::Awaiter : Waiter {
    std::shared_ptr<State> state;
    explicit Awaiter(std::shared_ptr<State> awaited) : state(std::move(awaited)) {}
    bool await_ready() const { return state->done; }
    void await_suspend(std::coroutine_handle<> awaiting) {
        flow = awaiting;
        state->waiters.Add(*this);
    }
    T await_resume() {
        ThrowIfCancelled();
        if (state->error) std::rethrow_exception(state->error);
        if constexpr (!std::is_void_v<T>) return *state->value;
    }
};

// ---- Cancellation -----------------------------------------------------------------------------

// Tells a wait that it is no longer wanted. Cancelled by its source, with an object's destruction, or
// with a parent token. An empty token never cancels.
class CancelToken {
  public:
    CancelToken() = default;
    // Cancelled when the thing is destroyed.
    explicit CancelToken(const Tracked* thing, CancelToken parent = {});
    bool IsCancelled() const;
    void ThrowIfCancelled() const {
        if (IsCancelled()) throw Cancelled();
    }

  private:
    friend class CancelSource;
    struct State;
    std::shared_ptr<State> _state;
};

class CancelSource {
  public:
    explicit CancelSource(CancelToken parent = {});
    void Cancel() const;
    CancelToken Token() const { return _token; }

  private:
    CancelToken _token;
};

// ---- Waits ------------------------------------------------------------------------------------

// Frame time that the game may slow down or stop, or frame time as it passes.
enum class Clock { Game, Unscaled };

class Routine;
namespace detail {
struct RoutinePromise;

// A wait that the frame loop asks once a frame. Tasks and routines are asked at their own places.
struct Poll : Waiter {
    CancelToken token;
    std::exception_ptr error;
    explicit Poll(CancelToken cancel) : token(std::move(cancel)) {}
    virtual ~Poll() = default;
    virtual bool IsReady() = 0;

    // Asked by the loop: whether to resume the flow now.
    bool Ask();

    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> awaiting) {
        flow = awaiting;
        Enter(std::is_same_v<Promise, RoutinePromise>);
    }
    void await_resume() {
        ThrowIfCancelled();
        if (error) std::rethrow_exception(error);
    }
    void Enter(bool routine);
};

struct FrameWait : Poll {
    uint64_t until;
    FrameWait(int frames, CancelToken cancel);
    bool await_ready() const { return false; }
    bool IsReady() override;
};

struct TimeWait : Poll {
    Clock clock;
    double until;
    uint64_t startFrame;
    TimeWait(double seconds, Clock clock, CancelToken cancel);
    bool await_ready() const { return false; }
    bool IsReady() override;
};

template <class Condition>
struct ConditionWait : Poll {
    Condition condition;
    ConditionWait(Condition test, CancelToken cancel) : Poll(std::move(cancel)), condition(std::move(test)) {}
    bool await_ready() {
        token.ThrowIfCancelled();
        return condition();
    }
    bool IsReady() override { return condition(); }
};

struct PhaseWait : Waiter {
    int phase;
    explicit PhaseWait(int when) : phase(when) {}
    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<> awaiting);
    void await_resume() { ThrowIfCancelled(); }
};
}  // namespace detail

inline detail::FrameWait NextFrame(int frames = 1, CancelToken token = {}) {
    return detail::FrameWait(frames, std::move(token));
}
// At least one frame.
inline detail::TimeWait Delay(double milliseconds, CancelToken token = {}, Clock clock = Clock::Game) {
    return detail::TimeWait(milliseconds / 1000, clock, std::move(token));
}
inline detail::TimeWait Seconds(double seconds, Clock clock = Clock::Game) {
    return detail::TimeWait(seconds, clock, {});
}
template <class Condition>
detail::ConditionWait<std::decay_t<Condition>> Until(Condition&& condition, CancelToken token = {}) {
    static_assert(std::is_lvalue_reference_v<Condition> || std::is_trivially_destructible_v<Condition>,
                  "g++ 12 destroys the captures of a lambda inside co_await twice: name the lambda first");
    return {std::forward<Condition>(condition), std::move(token)};
}
// The task's result, unless the token is cancelled first: the task then goes on without anybody waiting.
template <class T>
Task<T> OrCancelled(Task<T> task, CancelToken token) {
    const auto isDone = [task] { return task.IsDone(); };
    co_await Until(isDone, token);
    co_return task.Result();
}
// After everything of this frame has been drawn.
detail::PhaseWait EndOfFrame();
// The beginning of the next frame, where finished loads and answers arrive.
detail::PhaseWait FrameStart();

// Waits for all; then throws the first error, if there was one.
Task<> WhenAll(std::vector<Task<>> tasks);

// Lets a limited number of flows in at a time; the others wait in line.
class Semaphore {
  public:
    explicit Semaphore(int places) : _state(std::make_shared<State>(places)) {}
    // The place is given back when the guard is let go.
    Task<ScopeGuard> Enter();

  private:
    struct State {
        explicit State(int places) : free(places) {}
        int free;
        std::vector<Completion<>> line;
    };
    std::shared_ptr<State> _state;
};

}  // namespace engine
