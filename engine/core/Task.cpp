#include "engine/core/Task.h"

#include "engine/core/World.h"

namespace engine {

void Waiter::Leave() {
    if (!_list) return;
    WaitList& list = *std::exchange(_list, nullptr);
    if (list._cursor == this) list._cursor = _next;
    (_previous ? _previous->_next : list._first) = _next;
    (_next ? _next->_previous : list._last) = _previous;
    _previous = _next = nullptr;
}

void WaitList::Add(Waiter& waiter) {
    waiter._list = this;
    waiter._order = ++_lastOrder;
    waiter._previous = _last;
    (_last ? _last->_next : _first) = &waiter;
    _last = &waiter;
}

void WaitList::ResumeAll() {
    while (Waiter* waiter = _first) {
        waiter->Leave();
        waiter->flow.resume();
    }
}

void WaitList::CancelFirst() {
    Waiter* waiter = _first;
    waiter->cancelled = true;
    waiter->Leave();
    waiter->flow.resume();
}

void WaitList::CancelAll() {
    while (_first) CancelFirst();
}

namespace detail {

namespace {
OpenCompletion* openCompletions = nullptr;
}

OpenCompletion::OpenCompletion() : next(openCompletions) {
    if (next) next->previous = this;
    openCompletions = this;
}

OpenCompletion::~OpenCompletion() {
    (previous ? previous->next : openCompletions) = next;
    if (next) next->previous = previous;
}

void OpenCompletion::CancelAll() {
    // A cancelled flow may finish or destroy any completion, so start over after every one.
    for (OpenCompletion* open = openCompletions; open;) {
        if (open->waiters.IsEmpty()) {
            open = open->next;
        } else {
            open->waiters.CancelFirst();
            open = openCompletions;
        }
    }
}

bool Poll::Ask() {
    if (token.IsCancelled()) return cancelled = true;
    try {
        return IsReady();
    } catch (...) {
        error = std::current_exception();
        return true;
    }
}

void Poll::Enter(bool routine) { World::Current().AddPoll(*this, routine); }

FrameWait::FrameWait(int frames, CancelToken cancel)
    : Poll(std::move(cancel)), until(World::Current().time.frame + frames) {}
bool FrameWait::IsReady() { return World::Current().time.frame >= until; }

TimeWait::TimeWait(double seconds, Clock which, CancelToken cancel)
    : Poll(std::move(cancel)),
      clock(which),
      until(World::Current().time.Now(which) + seconds),
      startFrame(World::Current().time.frame) {}
bool TimeWait::IsReady() {
    const Time& time = World::Current().time;
    return time.frame > startFrame && time.Now(clock) >= until;
}

void PhaseWait::await_suspend(std::coroutine_handle<> awaiting) {
    flow = awaiting;
    World::Current().AddPhaseWait(*this, Phase(phase));
}

}  // namespace detail

detail::PhaseWait EndOfFrame() { return detail::PhaseWait(int(Phase::EndOfFrame)); }
detail::PhaseWait FrameStart() { return detail::PhaseWait(int(Phase::Platform)); }

struct CancelToken::State {
    bool cancelled = false;
    LifeRef thing;
    CancelToken parent;
};

CancelToken::CancelToken(const Tracked* thing, CancelToken parent)
    : _state(std::make_shared<State>(false, LifeRef(thing), std::move(parent))) {}

bool CancelToken::IsCancelled() const {
    if (!_state) return false;
    return _state->cancelled || (_state->thing.IsSet() && !_state->thing.IsAlive()) || _state->parent.IsCancelled();
}

CancelSource::CancelSource(CancelToken parent) : _token(nullptr, std::move(parent)) {}
void CancelSource::Cancel() const { _token._state->cancelled = true; }

Task<> WhenAll(std::vector<Task<>> tasks) {
    std::exception_ptr first;
    for (Task<>& task : tasks) {
        try {
            co_await task;
        } catch (...) {
            if (!first) first = std::current_exception();
        }
    }
    if (first) std::rethrow_exception(first);
}

Task<ScopeGuard> Semaphore::Enter() {
    const auto state = _state;
    if (state->free > 0) {
        --state->free;
    } else {
        Completion<> turn;
        state->line.push_back(turn);
        co_await turn;  // the place passes from hand to hand
    }
    co_return ScopeGuard([state] {
        if (state->line.empty()) {
            ++state->free;
            return;
        }
        const Completion<> next = state->line.front();
        state->line.erase(state->line.begin());
        next.SetResult();
    });
}

}  // namespace engine
