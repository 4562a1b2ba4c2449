// A line that is too long for its window is cut off on every phone: writers hear of it here.
#include <gmock/gmock.h>

#include <filesystem>

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/story/StoryInstaller.h"
#include "game/story/script/AdvCommandText.h"
#include "game/story/script/AdvDataManager.h"
#include "game/story/text/TextMeshNovelText.h"
#include "game/story/workshop/StoryImporter.h"

using namespace game;

namespace {

TEST(LinesFitTest, EveryPageFitsTheMessageWindow) {
    World world;
    Ui ui{world};
    Scene& scene = world.CreateScene("Test");
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    Object& window = BuildObject("<Canvas><Object size='1080 1920'><MessageWindow/></Object></Canvas>", scene);
    world.Step(0.1f);
    TextMeshNovelText* line = nullptr;
    for (TextMeshNovelText* text : window.GetInChildren<TextMeshNovelText>(true))
        if (text->GetObject().name == "line") line = text;
    ASSERT_TRUE(line);
    EXPECT_NE(
        line->FindOverflow("Too long. Too long. Too long. Too long. Too long. Too long. Too long. Too long. Too "
                           "long. Too long. Too long. Too long. Too long. Too long. Too long. Too long. Too long."),
        "");

    for (const auto& folder : std::filesystem::directory_iterator(SOURCE_DIR "/demo/stories")) {
        if (!folder.is_directory()) continue;
        Container episode;
        StoryInstaller::InstallAll(episode, StoryStaging::Silent);
        auto& data = episode.Get<AdvDataManager>();
        data.BootInit(StoryImporter().Import(folder.path()));
        for (const auto& [sheet, scenario] : data.ScenarioDataTbl())
            for (const auto& [name, label] : scenario.ScenarioLabels())
                for (const AdvScenarioPageData& page : label.PageDataList()) {
                    std::string text;
                    for (const AdvCommandText* each : page.TextDataList())
                        text += each->Text() + (IsNextBr(each->PageCtrlType()) ? "\n" : "");
                    EXPECT_EQ(line->FindOverflow(text), "")
                        << folder.path().filename() << " " << name << ", page " << page.PageNo() << ": " << text;
                }
    }
}

}  // namespace
