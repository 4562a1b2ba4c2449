// Rows of the trial chapter in any order: no story hangs, however it is read. To look further than every build does:
//
//   SEED=1 COUNT=3000 build/test_story --gtest_filter=Trial*
#include <gtest/gtest.h>

#include <random>

#include "engine/ui/Ui.h"
#include "game/story/workshop/StoryImporter.h"
#include "tests/story/Performance.h"

using namespace game;

namespace {

// All rows that may stand anywhere, with the headings of all sheets.
struct Rows {
    std::string heading, stage;  // the first ones put somebody and something there
    std::vector<std::string> rows;

    explicit Rows(const AdvImportScenarios& trial) {
        std::vector<std::unique_ptr<const StringGrid>> grids;
        std::vector<std::string> names;
        for (const AdvImportedSheet& sheet : trial.chapters[0].dataList) {
            grids.push_back(sheet.MakeGrid());
            for (const auto& [name, column] : grids.back()->Columns())
                if (std::ranges::find(names, name) == names.end() && !name.starts_with("//")) names.emplace_back(name);
        }
        for (const std::string& name : names) heading += name + "\t";
        for (const auto& grid : grids)
            for (const StringGridRow& row : grid->Rows()) {
                const std::string_view command = row.Cell("Command");
                if (row.RowIndex() < grid->DataTopRow() || row.IsEmptyOrCommantOut() || command.starts_with('*') ||
                    command == "EndScenario")
                    continue;
                std::string& text = rows.emplace_back();
                for (const std::string& name : names) {
                    const bool isLabel = row.Cell(name).starts_with('*');
                    text += Join(isLabel ? "*End" : row.Cell(name), "\t");
                }
                for (const std::string_view begin : {"Bg\tbus_day\t", "\tMio\t\tcenter", "Sprite\tstar\t\tthings"})
                    if (text.starts_with(begin) && stage.find(begin) == stage.npos) stage += text + "\n";
            }
    }
};

class TrialTest : public testing::Test {
  protected:
    World world;
    Ui ui{world};
    AdvImportScenarios trial = StoryImporter().Import(SOURCE_DIR "/tests/story/trial");
    TrialTest() { ui.SetWindow({1080, 1920}); }
};

TEST_F(TrialTest, RowsInAnyOrderNeverHang) {
    SetLogSink([](LogLevel, std::string_view) {});
    const Rows rows(trial);
    const auto number = [](const char* name, int otherwise) { return getenv(name) ? atoi(getenv(name)) : otherwise; };
    const int first = number("SEED", 1), last = first + number("COUNT", 100);
    for (int seed = first; seed < last; ++seed) {
        std::minstd_rand random{unsigned(seed)};
        std::string sheet = rows.heading + "\n*Start\n" + rows.stage;
        for (int i = 0; i < 12; ++i) sheet += rows.rows[random() % rows.rows.size()] + "\n";
        AdvImportScenarios scenarios = trial;
        scenarios.chapters[0].dataList = {{"Start", sheet + "*End\n\tMio\n"}};
        for (const Way way : {Way::Patient, Way::Tapping, Way::Skipping}) {
            Performance show(scenarios);
            show.rehearsal.isTracing = false;
            show.engine.StartGame();
            ASSERT_TRUE(show.ReadOn(way)) << "seed " << seed << ", way " << int(way) << "\n" << sheet;
        }
    }
    SetLogSink({});
}

}  // namespace
