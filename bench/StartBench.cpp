#include <filesystem>

#include "bench/Table.h"
#include "engine/data/Files.h"

namespace {

namespace fs = std::filesystem;

// From the program's start until the picture of what a player waits for is there, at its best: other programs may
// be busy. The player has been here before; the very first start also makes the demo server's keys.
void Start(benchmark::State& state, const std::string& steps, double limitMs) {
    const fs::path folder = fs::temp_directory_path() / "vantrel-bench-start", picture = folder / "start.png";
    engine::WriteFile(folder / "start.tour", steps + "shot start.png\n");
    const std::string command =
        "cd '" + folder.string() + "' && '" BUILD_DIR "/vantrel' --headless --data . --tour start.tour >log 2>&1";
    double best = 0;
    for (auto _ : state) {
        const auto start = fs::file_time_type::clock::now();
        if (std::system(command.c_str()))
            return Fail(state, "the program fails: see " + folder.string() + "/log");
        const std::chrono::duration<double, std::milli> time = fs::last_write_time(picture) - start;
        best = best > 0 ? std::min(best, time.count()) : time.count();
    }
    state.counters["ms"] = best;
    SetLimit(state, "ms", limitMs);
}

void FirstPicture(benchmark::State& state) { Start(state, "wait \"Best with headphones\"\n", 200); }
BENCHMARK(FirstPicture)->Name("start to the first picture")->Iterations(8);

void Title(benchmark::State& state) { Start(state, "wait screen M01_01\n", 400); }
BENCHMARK(Title)->Name("start to the title, with the demo server")->Iterations(5);

}  // namespace
