// A few threads for work that must not hold up a frame: decoding pictures, drawing glyphs, writing files.
// Jobs touch no game objects: who needs a result awaits Compute, or empties a queue in each frame.
#pragma once

#include <atomic>
#include <cstddef>
#include <functional>

#include "engine/core/Task.h"

namespace engine {

class Workers {
  public:
    // Runs the job soon, in order of arrival. An exception is logged.
    static void Run(std::function<void()> job);

    // Runs job(0) ... job(count - 1) on all threads, the caller's included, and returns when all are done.
    static void ForEach(size_t count, const std::function<void(size_t)>& job);

    // Returns when nothing is left to do, for runs whose frames cost no time.
    static void Finish();

    // Awaits what the job returns or throws. It must hold plain data only: it may be let go on its thread.
    template <class Job>
    static Task<std::invoke_result_t<Job>> Compute(Job job);
};

template <class Job>
Task<std::invoke_result_t<Job>> Workers::Compute(Job job) {
    struct State {
        std::optional<std::invoke_result_t<Job>> result;
        std::exception_ptr error;
        std::atomic<bool> done{false};
    };
    auto state = std::make_shared<State>();
    Run([state, job = std::move(job)] {
        try {
            state->result.emplace(job());
        } catch (...) {
            state->error = std::current_exception();
        }
        state->done = true;
    });
    while (!state->done) co_await FrameStart();
    if (state->error) std::rethrow_exception(state->error);
    co_return std::move(*state->result);
}

}  // namespace engine
