#include "engine/core/Workers.h"

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/core/Guard.h"

namespace engine {

namespace {

class Pool {
  public:
    Pool() {
        unsigned count = std::clamp(std::thread::hardware_concurrency(), 2u, 8u) - 1;
        for (unsigned i = 0; i < count; ++i) _threads.emplace_back([this](std::stop_token stop) { Work(stop); });
    }

    ~Pool() {
        for (auto& thread : _threads) thread.request_stop();
        _wake.notify_all();
    }

    size_t Size() const { return _threads.size(); }

    void Run(std::function<void()> job) {
        {
            std::lock_guard lock(_mutex);
            _jobs.push_back(std::move(job));
            ++_unfinished;
        }
        _wake.notify_one();
    }

    void Finish() {
        std::unique_lock lock(_mutex);
        _idle.wait(lock, [this] { return _unfinished == 0; });
    }

  private:
    void Work(std::stop_token stop) {
        std::unique_lock lock(_mutex);
        while (_wake.wait(lock, stop, [this] { return !_jobs.empty(); })) {
            if (stop.stop_requested()) return;
            auto job = std::move(_jobs.front());
            _jobs.pop_front();
            lock.unlock();
            Guarded("background work", job);
            job = nullptr;
            lock.lock();
            if (--_unfinished == 0) _idle.notify_all();
        }
    }

    std::mutex _mutex;
    std::condition_variable_any _wake;
    std::condition_variable _idle;
    size_t _unfinished = 0;  // waiting or at work
    std::deque<std::function<void()>> _jobs;
    std::vector<std::jthread> _threads;
};

Pool& ThePool() {
    static Pool pool;
    return pool;
}

}  // namespace

void Workers::Run(std::function<void()> job) { ThePool().Run(std::move(job)); }

void Workers::Finish() { ThePool().Finish(); }

void Workers::ForEach(size_t count, const std::function<void(size_t)>& job) {
    if (count < 2) {
        if (count == 1) job(0);
        return;
    }
    // Helpers that start late find nothing left and only drop their share of this.
    struct Round {
        std::atomic<size_t> next = 0, done = 0;
        std::mutex mutex;
        std::exception_ptr error;
    };
    auto round = std::make_shared<Round>();
    auto work = [round, count, &job] {
        for (size_t i; (i = round->next++) < count;) {
            try {
                job(i);
            } catch (...) {
                std::lock_guard lock(round->mutex);
                round->error = std::current_exception();
            }
            if (++round->done == count) round->done.notify_all();
        }
    };
    for (size_t i = 0; i < std::min(count - 1, ThePool().Size()); ++i) ThePool().Run(work);
    work();
    for (size_t done; (done = round->done) < count;) round->done.wait(done);
    if (round->error) std::rethrow_exception(round->error);
}

}  // namespace engine
