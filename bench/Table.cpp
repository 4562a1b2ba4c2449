#include "bench/Table.h"

#include "engine/core/Memory.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <new>
#include <vector>

namespace {
thread_local size_t allocations = 0;
std::string failure;  // of the benchmark that has run last; the library's versions tell it by different names
}  // namespace

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }

void Fail(benchmark::State& state, const std::string& why) {
    failure = why;
    state.SkipWithError(why.c_str());
}

double ProcessorMs(clockid_t clock) {
    timespec time{};
    clock_gettime(clock, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

void MeasureFrames(benchmark::State& state, double limitMs, const std::function<void()>& frame) {
    for (int i = 0; i < 1000; ++i) frame();
    const size_t before = allocations;
    for (auto _ : state) frame();
    // A buffer that grows when the score gets another digit isn't what a frame costs.
    state.counters["allocations"] = std::round(double(allocations - before) / double(state.iterations()));
    SetLimit(state, "ms", limitMs);
    SetLimit(state, "allocations", 0);
}

void MeasureDrawing(benchmark::State& state, double limitMs, double limitOfAllThreads, const std::function<void()>& frame) {
    std::vector<double> times;
    const double before = ProcessorMs(CLOCK_PROCESS_CPUTIME_ID);
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        frame();
        times.push_back(std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    state.counters["ms of all threads"] = (ProcessorMs(CLOCK_PROCESS_CPUTIME_ID) - before) / double(times.size());
    std::ranges::nth_element(times, times.begin() + long(times.size() / 2));
    state.counters["ms"] = times[times.size() / 2];
    SetLimit(state, "ms", limitMs);
    SetLimit(state, "ms of all threads", limitOfAllThreads);
}

namespace {

class Table : public benchmark::BenchmarkReporter {
  public:
    bool ReportContext(const Context&) override {
        std::printf("%-58s %10s %10s\n", "", "measured", "to reach");
        return true;
    }

    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            const std::string& name = run.run_name.function_name;
            if (!failure.empty()) {
                std::printf("%-58s %s\n", name.c_str(), std::exchange(failure, {}).c_str());
                allReached = false;
            }
            for (const auto& [counter, limit] : run.counters)
                if (counter.starts_with("limit ")) AddRow(run, name, counter.substr(6), limit);
        }
        std::fflush(stdout);
    }

    bool allReached = true;

  private:
    void AddRow(const Run& run, const std::string& name, const std::string& what, double limit) {
        const auto counter = run.counters.find(what);
        const double measured = counter != run.counters.end()
                                    ? double(counter->second)
                                    : run.cpu_accumulated_time * 1000 / double(run.iterations);
        const bool isReached = measured <= limit;
        allReached &= isReached;
        std::printf("%-58s %10.4g %10.4g%s\n", (name + ", " + what).c_str(), measured, limit,
                    isReached ? "" : "  missed");
    }
};

}  // namespace

int main(int count, char** words) {
    engine::TakeLargePages();  // as the game does
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words)) return 2;
    Table table;
    benchmark::RunSpecifiedBenchmarks(&table);
    return table.allReached ? 0 : 1;
}
