// A few threads for work that must not hold up a frame: decoding pictures, drawing glyphs, writing files.
// Jobs touch no game objects; they hand results back through World::Post or a queue that the main
// thread empties.
#pragma once

#include <cstddef>
#include <functional>

namespace engine {

class Workers {
  public:
    // Runs the job soon, in order of arrival. An exception is logged.
    static void Run(std::function<void()> job);

    // Runs job(0) ... job(count - 1) on all threads, the caller's included, and returns when all are done.
    static void ForEach(size_t count, const std::function<void(size_t)>& job);
};

}  // namespace engine
