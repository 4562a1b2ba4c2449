#include <simdjson.h>

#include "bench/Table.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "game/master/DownloadedMaster.h"
#include "game/master/MasterSubSystem.h"

using namespace game;

namespace {

// The demo world's tables, repeated until the document is as large as that of a game of several years.
std::string LargeMaster() {
    const Json master = ReadJson<Json>(ReadFile(BUILD_DIR "/content/master/master.json").value());
    const size_t times = 20'000'000 / WriteJson(master).size() + 1;
    Json large;
    for (auto& [table, rows] : master.Members())
        for (size_t i = 0; i < times; ++i)
            for (const Json& row : rows.Items()) large[table].Add(row);
    return WriteJson(large);
}

double Milliseconds(const std::function<void()>& work) {
    const auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// As at a login: every reading begins with memory of its own, the bare parse too.
void MasterDocumentIntoTables(benchmark::State& state) {
    const std::string document = LargeMaster();
    const simdjson::padded_string padded(document);
    double bare = 0, tables = 0;
    for (auto _ : state) {
        bare += Milliseconds([&] {
            simdjson::dom::parser parser;
            benchmark::DoNotOptimize(parser.parse(padded).error());
        });
        tables += Milliseconds([&] {
            MasterSubSystem master;
            master.SetDownloadedMaster("1", ReadJson<DownloadedMaster>(document));
        });
    }
    state.counters["times the bare parse"] = tables / bare;
    SetLimit(state, "times the bare parse", 1.5);
}
BENCHMARK(MasterDocumentIntoTables)->Name("master document of 20 MB into its tables")->Iterations(10);

}  // namespace
