#include <gmock/gmock.h>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "game/story/script/PavekForAddressableChapterLoad.h"
#include "game/story/workshop/Rehearsal.h"
#include "tests/story/Episodes.h"

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

constexpr const char* sheets = SOURCE_DIR "/tests/story/sheets/";

class RunTest : public testing::Test {
  protected:
    World world;
    StoryImporter importer;
};

// Page cuts, macros, parameters, branches, subroutines, random jumps, choices, threads, and what writers get wrong.
TEST_F(RunTest, AScenarioRunsAsExpected) {
    const std::string content = WriteJson(importer.Import(std::string(sheets) + "run"));
    Rehearsal rehearsal(ReadJson<AdvImportScenarios>(content));
    EXPECT_THAT(importer.Mistakes(), ElementsAre(HasSubstr("Start.tsv:48: Arg1: No sheet has the label Nowhere"),
                                                 HasSubstr(":49:"), HasSubstr(":57:"), HasSubstr(":86:")));
    rehearsal.choices = {1};
    EXPECT_TRUE(rehearsal.Play());
    EXPECT_TRUE(rehearsal.Engine().SystemSaveData().GalleryData.CheckSceneLabel("Scene"));
    const std::string expected = ReadFile(std::string(sheets) + "run/trace.txt").value_or("");
    if (rehearsal.Trace() != expected) WriteFile(BUILD_DIR "/run-trace.txt", rehearsal.Trace());
    EXPECT_TRUE(rehearsal.Trace() == expected) << "compare build/run-trace.txt with tests/story/sheets/run/trace.txt";
}

TEST_F(RunTest, EachCommandHasARowToLearnFrom) {
    std::vector<std::string> names = AdvCommandParser::Names();
    std::erase(names, "ScenarioLabel");  // the labels themselves
    for (const char* folder : {"sheets/run", "trial"})
        ReadEpisode(Join(SOURCE_DIR "/tests/story/", folder), [&](AdvDataManager& data) {
            data.ForEachCommand([&](const AdvCommand& command) { std::erase(names, command.Id()); });
        });
    EXPECT_THAT(names, ElementsAre()) << "these need a row in tests/story/trial";
}

// Each page is saved where it begins: inside subroutines, between branches, behind choices.
TEST_F(RunTest, ASavedRunGoesOnTheSameWay) {
    struct Story {
        const char *folder, *label;
        std::vector<int> choices;
    };
    for (const auto& [folder, label, choices] : {Story{"sheets/run", "Start", {1}}, {"trial", "Page", {}}}) {
        const AdvImportScenarios scenarios = importer.Import(Join(SOURCE_DIR "/tests/story/", folder));
        struct Save {
            AdvSaveData data;
            size_t trace;  // what had happened until then
        };
        std::vector<Save> saves;
        Rehearsal first(scenarios);
        first.choices = choices;
        AdvEngine& engine = first.Engine();
        engine.ScenarioPlayer().OnBeginCommand.Subscribe([&](const AdvCommand& command) {
            // Not where a subroutine returns into a page; other threads aren't started again.
            const bool isPageTop = engine.Page().CurrentData()->GetCommand(0).get() == &command;
            if (isPageTop && !engine.ScenarioPlayer().MainThread().IsPlayingSubThread("Drops"))
                saves.push_back({engine.SaveManager().CurrentAutoSaveData(), first.Trace().rfind("\n*") + 1});
        });
        ASSERT_TRUE(first.Play(label));
        ASSERT_GT(saves.size(), 12u);

        for (const Save& save : saves) {
            Rehearsal loaded(scenarios);
            loaded.choices = choices;
            loaded.Engine().OpenLoadGame(save.data);
            EXPECT_TRUE(loaded.ReadOn());
            EXPECT_EQ(loaded.Trace(), first.Trace().substr(save.trace));
        }
    }
}

TEST_F(RunTest, ASaveThatTheStoryCantGoOnWithEndsIt) {
    const auto story = [](const std::string& rows) {
        return AdvImportScenarios{{{"test", {}, {{"Start", "Command\tArg1\tText\n" + rows}}}}};
    };
    const std::string aside = "*Aside\n\t\tAside.\nEndSubroutine\n", behind = "*Behind\n\t\tOther.\n";
    Rehearsal before(story("*Old\n\t\tOne.\n\t\tTwo.\nJumpSubroutine\t*Aside\n" + behind + aside));
    std::map<std::string, AdvSaveData> saves{{"", AdvSaveData(AdvSaveData::SaveDataType::Quick, "empty")}};
    before.Engine().Page().OnChangeText.Subscribe(
        [&](const AdvPage& page) { saves.emplace(page.Text(), before.Engine().SaveManager().CurrentAutoSaveData()); });
    EXPECT_TRUE(before.Play("Old"));

    const std::string shorter = "*Old\n\t\tOne.\n" + behind + aside;
    for (const auto& [page, rows] :
         {std::pair{"", shorter}, {"One.", behind}, {"Two.", shorter}, {"Aside.", shorter}}) {
        Rehearsal rehearsal(story(rows));
        const Task<bool> isLoaded = rehearsal.Engine().OpenLoadGame(saves.at(page));
        EXPECT_TRUE(rehearsal.ReadOn());
        EXPECT_FALSE(isLoaded.Result()) << page;
        EXPECT_EQ(rehearsal.Trace(), "") << page;
    }
}

TEST_F(RunTest, LabelsOfOneNameInTwoSheetsAreKeptApart) {
    const AdvImportedSheet start{"Start", "Command\tArg1\tText\n*Start\nJump\t*Second\n*Same\n\t\tWrong\n"};
    const AdvImportedSheet other{"Other",
                                 "Command\tArg1\tText\n*Second\n\t\tOne.\n*Same\n\t\tTwo.\n"
                                 "JumpSubroutine\t*Aside\n\t\tThree.\nEndScenario\n"
                                 "*Aside\n\t\tAside.\nEndSubroutine\n"};
    const AdvImportScenarios scenarios{{{"test", {}, {start, other}}}};
    Rehearsal first(scenarios);
    std::optional<AdvSaveData> save;
    first.Engine().Page().OnChangeText.Subscribe([&](const AdvPage& page) {
        if (page.Text() == "Aside.") save = first.Engine().SaveManager().CurrentAutoSaveData();
    });
    const std::string end =
        "*Aside 0\n  Text \"Aside.\"\n*Aside 1\n  EndSubroutine\n"
        "*Same 2\n  Text \"Three.\"\n*Same 3\n  EndScenario\n";
    EXPECT_TRUE(first.Play());
    EXPECT_TRUE(first.Trace().ends_with("*Same 0\n  Text \"Two.\"\n*Same 1\n  JumpSubroutine *Aside\n" + end))
        << first.Trace();

    Rehearsal loaded(scenarios);
    loaded.Engine().OpenLoadGame(save.value());
    EXPECT_TRUE(loaded.ReadOn());
    EXPECT_EQ(loaded.Trace(), end);
}

TEST_F(RunTest, AChapterMayComeLater) {
    Rehearsal rehearsal({{{"first", {}, {{"Start", "Command\tText\n*Start\n\tOne.\n"}}}}});
    const AdvChapterData later{"later",
                               {{"Param", "Label\tType\tValue\ncoins\tInt\t5\n"}},
                               {{"Later", "Command\tText\n*Later\n\tTwo.\n"}}};
    Container services;
    services.Bind<Http>();
    services.Bind<Content>();
    services.BindInstance(rehearsal.Engine());
    const auto chapters = services.Make<PavekForAddressableChapterLoad>();
    SetAssetReader([&](std::string_view path) -> std::optional<std::string> {
        if (path == "scenarios/later.json") return WriteJson(later);
        if (path == "scenarios/episode.json") return WriteJson(AdvImportScenarios{{later}});
        return {};
    });
    chapters->chapterKeyList = {"scenarios/later", "scenarios/none", "scenarios/episode"};
    for (const size_t index : {0, 0, 1, 2}) {
        const Task<> load = chapters->LoadChpater(index);
        const auto isDone = [&] { return Workers::Finish(), load.IsDone(); };  // reading goes on beside the frames
        EXPECT_TRUE(world.StepUntil(isDone));
    }
    EXPECT_FALSE(rehearsal.Engine().ExitsChapter("")) << "an episode is no chapter";
    EXPECT_EQ(chapters->DownloadSize(), 0u);
    EXPECT_TRUE(rehearsal.Play("Later"));
    EXPECT_EQ(rehearsal.Trace(), "*Later 0\n  Text \"Two.\"\n");
    EXPECT_EQ(ToText(rehearsal.Engine().Param().GetParameter("coins")), "5");
}

TEST_F(RunTest, ChaptersKnowTheSettingsOfAllOthers) {
    Rehearsal rehearsal({{{"first", {}, {{"Start", "Command\tArg1\n*Start\nBgm\tday\n"}}},
                          {"second", {{"Sound", "Label\tType\tFileName\nday\tBgm\tday\n"}}, {}}}});
    EXPECT_EQ(rehearsal.Engine().DataManager().GetAllFileSet().size(), 1u);
}

TEST_F(RunTest, OnlyWhatIsWornIsLoadedAhead) {
    static std::set<std::string> loaded;
    struct Files : AssetFileManager {
        void Preload(IAssetFile& file, const void*) override { loaded.insert(file.FileName()); }
    };
    Container episode;
    StoryInstaller::InstallAll(episode, StoryStaging::Silent);
    episode.Bind<Files, AssetFileManager>();
    const AdvImportedSheet params{"Param", "Label\tType\tValue\ndress\tString\tcoat\n"};
    const AdvImportedSheet characters{"Character", "CharacterName\tFileType\tFileName\tConditional\n"
                                                   "Sei\tCustom\tcoat\n\tCustom\tgown\tdress == \"gown\"\n"};
    const AdvImportedSheet start{"Start", "Command\tArg1\tText\n*Start\nParam\tdress=\"gown\"\n\tSei\tOne.\n"};
    Rehearsal rehearsal({{{"test", {params, characters}, {start}}}}, episode.Get<AdvEngine>());
    EXPECT_TRUE(rehearsal.Play());
    EXPECT_EQ(loaded, std::set<std::string>{"models/gown"});
}

TEST_F(RunTest, APageThatALanguageLeavesOutKeepsItsBranches) {
    Rehearsal rehearsal({{{"test", {}, {{"Start", "Command\tArg1\tText\n*Start\nIf\tfalse\n\t\tNever.\nEndIf\n"
                                                  "Jump\t*Nowhere\n\t\t<skip_page>\n\t\tOne.\n"}}}}});
    EXPECT_TRUE(rehearsal.Play());
    EXPECT_EQ(rehearsal.Trace(), "*Start 0\n  If false\n*Start 1\n  EndIf\n*Start 2\n  Text \"One.\"\n");
}

TEST_F(RunTest, AnotherThreadMayEndTheStory) {
    Rehearsal rehearsal({{{"test", {}, {{"Start", "Command\tArg1\tText\n*Start\nThread\t*Side\nWaitThread\t*Side\n"
                                                  "\t\tNever.\n*Side\nEndScenario\nWaitCustom\n"}}}}});
    rehearsal.mostFrames = 200;
    EXPECT_TRUE(rehearsal.Play());
    EXPECT_EQ(rehearsal.Trace(), "*Start 0\n  Thread *Side\n  WaitThread *Side\n  Side: EndScenario\n");
}

TEST_F(RunTest, ThreadsBeginAgainInALoadedStory) {
    const AdvImportedSheet params{"Param", "Label\tType\tValue\ndark\tBool\ttrue\n"};
    const AdvImportedSheet start{"Start",
                                 "Command\tArg1\tArg6\tText\n*Start\nThread\t*Night\n\t\t\tOne.\n\t\t\tTwo.\n"
                                 "WaitConditional\tdark\nEndScenario\n*Night\nWait\t\t1\nParam\tdark = false\n"};
    Rehearsal rehearsal({{{"test", {params}, {start}}}});
    rehearsal.mostFrames = 100;
    std::optional<AdvSaveData> save;
    rehearsal.Engine().Page().OnEndPage.Subscribe(
        [&](const AdvPage&) { save = rehearsal.Engine().SaveManager().CurrentAutoSaveData(); });
    EXPECT_TRUE(rehearsal.Play());
    rehearsal.Engine().SaveManager().restartSubThread = true;
    rehearsal.Engine().OpenLoadGame(save.value());
    EXPECT_TRUE(rehearsal.ReadOn());
}

TEST_F(RunTest, ACircleWithoutAWaitNeitherHangsNorGoesOnForEver) {
    Rehearsal rehearsal(importer.Import(std::string(sheets) + "run"));
    rehearsal.isTracing = false;
    rehearsal.mostFrames = 200;
    EXPECT_TRUE(rehearsal.Play("Endless"));
}

}  // namespace
