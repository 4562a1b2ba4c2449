// Rows of the trial chapter in any order: each story ends, and ends alike, however it is read. To look further than every
// build does:
//
//   SEED=1 COUNT=3000 build/test_story --gtest_filter=Trial*
#include <cstring>
#include <random>

#include "game/story/stage/EndValues.h"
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
                // Where something sways, it may be stopped or looked at anywhere.
                const std::string_view what = row.Cell("Arg2");
                const bool dependsOnTime = what == "Stop" || (command == "ExImageEffect" && what == "Mio");
                if (row.RowIndex() < grid->DataTopRow() || row.IsEmptyOrCommantOut() || command.starts_with('*') ||
                    command == "EndScenario" || dependsOnTime)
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

using TrialTest = TrialChapter;

// Numbers of a place: how often they were reckoned on the way there changes their last digits.
std::string Rounded(std::string numbers) {
    for (size_t at = 0; at < numbers.size(); at += sizeof(float)) {
        float number;
        std::memcpy(&number, &numbers[at], sizeof number);
        number = std::round(number * 1000) / 1000 + 0.f;  // and no -0
        std::memcpy(&numbers[at], &number, sizeof number);
    }
    return numbers;
}

// What is seen, but for the moment at which what never ends is just now.
std::string Lasting(const Performance& show) {
    std::string seen = show.Seen();
    constexpr std::string_view endless = "Sway";
    for (size_t at = 0; (at = seen.find(endless, at)) != seen.npos;) {
        at += endless.size() + sizeof(float);  // its speed
        seen.replace(at, sizeof(float), sizeof(float), '\0');
    }
    for (const auto& root : show.scene.Roots())
        for (const Component* each : root->GetInChildren<Component>(true)) {
            const EndValues end(each->GetObject());
            for (const auto write : {&BinaryWriter::WriteRectTransform, &BinaryWriter::WriteLocalTransform}) {
                BinaryWriter writer;
                (writer.*write)(each->GetObject().transform);
                const std::string exact = writer.Take(), rounded = Rounded(exact);
                for (size_t at = 0; (at = seen.find(exact, at)) != seen.npos; at += exact.size())
                    seen.replace(at, exact.size(), rounded);
            }
        }
    return seen;
}

// For messages: what stands around the first and the last place where two of them differ.
std::string Difference(const std::string& one, const std::string& other) {
    const auto words = [](std::string_view save, size_t from, size_t to) {
        std::string text;
        for (const char letter : save.substr(from, to - from))
            if (std::isprint(uint8_t(letter))) text += letter;
            else if (!text.ends_with(' ')) text += ' ';
        return text;
    };
    const size_t first = size_t(std::ranges::mismatch(one, other).in1 - one.begin());
    const size_t most = std::min(one.size(), other.size()) - first;
    size_t same = 0;  // at the end
    while (same < most && one.rbegin()[ptrdiff_t(same)] == other.rbegin()[ptrdiff_t(same)]) ++same;
    std::string text = words(one, first < 200 ? 0 : first - 200, first);
    for (const std::string& save : {one, other}) text += "\n  [" + words(save, first, save.size() - same) + "]";
    return text + "\n" + words(one, one.size() - same, one.size() - same + 200);
}

TEST_F(TrialTest, RowsInAnyOrderEndAlikeHoweverOneReads) {
    SetLogSink([](LogLevel, std::string_view) {});
    const Rows rows(trial);
    const auto number = [](const char* name, int otherwise) { return getenv(name) ? atoi(getenv(name)) : otherwise; };
    const int first = number("SEED", 1), last = first + number("COUNT", 100);
    for (int seed = first; seed < last; ++seed) {
        std::minstd_rand random{unsigned(seed)};
        std::string sheet = rows.heading + "\n*Start\n" + rows.stage;
        for (int i = 0; i < 12; ++i) {
            const std::string& row = rows.rows[random() % rows.rows.size()];
            // Who swings already may be anywhere when that begins anew.
            const auto swings = [](const std::string& text) { return text.find("pingPong=0") != text.npos; };
            if (!swings(row) || !swings(sheet)) sheet += row + "\n";
        }
        AdvImportScenarios scenarios = trial;
        scenarios.chapters[0].dataList = {{"Start", sheet + "*End\n\tMio\n"}};
        std::string seen;
        const auto read = [&](const char* way, Way how, const std::function<void(Performance&)>& start) {
            Performance show(scenarios);
            show.rehearsal.isTracing = false;
            start(show);
            ASSERT_TRUE(show.ReadOn(how)) << way << " never ends, seed " << seed << "\n" << sheet;
            world.StepUntil([&] { return !show.engine.GraphicManager().IsLoading(); });
            const std::string now = Lasting(show);
            if (seen.empty()) seen = now;
            EXPECT_TRUE(seen == now) << way << " ends otherwise, seed " << seed << ": " << Difference(seen, now) << "\n"
                                     << sheet;
        };
        std::vector<AdvSaveData> pages;
        read("reading", Way::Patient, [&](Performance& show) {
            show.engine.ScenarioPlayer().OnBeginCommand.Subscribe([&](const AdvCommand& command) {
                if (show.engine.Page().CurrentData()->GetCommand(0).get() == &command)
                    pages.push_back(show.engine.SaveManager().CurrentAutoSaveData());
            });
            show.engine.StartGame();
        });
        read("tapping", Way::Tapping, [](Performance& show) { show.engine.StartGame(); });
        read("skipping", Way::Skipping, [](Performance& show) { show.engine.StartGame(); });
        if (!pages.empty())
            read("loading", Way::Patient,
                 [&](Performance& show) { show.engine.OpenLoadGame(pages[random() % pages.size()]); });
    }
    SetLogSink({});
}

}  // namespace
