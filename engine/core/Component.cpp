/*
 * Moves components through waking, activity and destruction, and runs the routines they own.
 * RefreshLive is the one place where activity changes: it compares the wanted state with _live,
 * joins or leaves the world's step lists and calls the matching hook. A routine is listed in its
 * owner from StartRoutine until its frame ends or StopFlow takes it out. Handles share the alive
 * flag and the completion, so they can outlast the frame.
 */
#include "engine/core/Component.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"

namespace engine {

Component::~Component() { StopAllRoutines(); }

Scene& Component::GetScene() const { return GetObject().GetScene(); }

bool Component::Call(std::string_view, const std::any&) { return false; }
bool Component::HasMethod(std::string_view) const { return false; }

void Component::SetEnabled(bool enabled) {
    _enabled = enabled;
    RefreshLive();
}

void Component::RunWake() {
    if (_awake) return;
    _awake = true;
    Guarded(ClassName(*this) + ".Wake", [&] { Wake(); });
}

void Component::RefreshLive() {
    const bool live = _awake && _enabled && _object && _object->IsActive();
    if (live == _live) return;
    // Set before the hooks, so that a hook which calls SetEnabled compares with the new state and
    // nests properly instead of repeating this change.
    _live = live;
    _object->TreeChanged();
    World& world = World::Current();
    if (live) {
        if (_steps & FixedSteps) world._fixedSteps.Add(*this);
        if (_steps & Updates) world._updates.Add(*this);
        if (_steps & LateUpdates) world._lateUpdates.Add(*this);
        // _startQueued keeps a component that is switched off and on before its Start from being
        // queued twice.
        if (!_started && !_startQueued) {
            _startQueued = true;
            world._starts.push_back(this);
        }
        Guarded(ClassName(*this) + ".OnEnable", [&] { OnEnable(); });
    } else {
        if (_steps & FixedSteps) world._fixedSteps.Remove(*this);
        if (_steps & Updates) world._updates.Remove(*this);
        if (_steps & LateUpdates) world._lateUpdates.Remove(*this);
        StopAllRoutines();
        Guarded(ClassName(*this) + ".OnDisable", [&] { OnDisable(); });
    }
}

void Component::RunDestroy() {
    // Disabling first makes OnDisable come before OnDestroy. _object is cleared last, because the
    // hooks may still call GetObject.
    _enabled = false;
    RefreshLive();
    if (_awake) Guarded(ClassName(*this) + ".OnDestroy", [&] { OnDestroy(); });
    StopAllRoutines();
    EndLife();
    _object = nullptr;
}

// ---- Routines

RoutineHandle Component::StartRoutine(Routine routine, std::string name) {
    RoutineHandle handle;
    if (!_live) {
        LogDebug(ClassName(*this), " does not start a routine while it is inactive");
        return handle;
    }
    const detail::RoutineFlow flow = std::exchange(routine._flow, nullptr);
    detail::RoutinePromise& promise = flow.promise();
    promise.owner = this;
    promise.name = std::move(name);
    // Everything the handle needs is taken before resume, which runs the routine up to its first
    // wait and may end it, frame and promise included.
    handle._alive = promise.alive;
    handle._finished = promise.finished;
    handle._flow = flow;
    _routines.push_back(flow);
    flow.resume();
    return handle;
}

void Component::StopRoutine(std::string_view name) {
    // Goes over a copy because StopFlow erases from _routines. Destroying one frame can end
    // others, so each is looked up again before its promise is touched.
    for (const auto flow : std::vector(_routines))
        if (std::ranges::find(_routines, flow) != _routines.end() && flow.promise().name == name)
            detail::StopFlow(flow);
}

void Component::StopAllRoutines() {
    while (!_routines.empty()) detail::StopFlow(_routines.back());
}

void RoutineHandle::Stop() {
    if (IsRunning()) detail::StopFlow(_flow);
}

Task<> RoutineHandle::Finished() const {
    // The local copy keeps the completion in this coroutine's frame, so the wait does not depend
    // on the handle.
    const auto finished = _finished;
    if (finished) co_await *finished;
}

namespace detail {

Routine RoutinePromise::get_return_object() { return Routine(RoutineFlow::from_promise(*this)); }

RoutinePromise::~RoutinePromise() {
    *alive = false;
    if (owner) std::erase(owner->_routines, RoutineFlow::from_promise(*this));
}

void RoutinePromise::return_void() {
    *alive = false;
    finished.SetResult();
}

void RoutinePromise::unhandled_exception() {
    *alive = false;
    // The failure is reported here and goes no further: those who wait see a normal finish.
    ReportFailure("a routine", std::current_exception());
    finished.SetResult();
}

void StopFlow(RoutineFlow flow) {
    RoutinePromise& promise = flow.promise();
    if (promise.owner) std::erase(promise.owner->_routines, flow);
    // Without an owner, the promise's destructor does not erase the flow a second time.
    promise.owner = nullptr;
    *promise.alive = false;
    // Copied because destroy frees the promise, while the waiters are cancelled after that.
    const Completion<> finished = promise.finished;
    if (promise.running) promise.stopped = true;  // it asked for this itself and ends at its next wait
    else flow.destroy();
    finished.Cancel();
}

}  // namespace detail

}  // namespace engine
