#include <gmock/gmock.h>

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/story/StoryInstaller.h"
#include "game/story/stage/AdvGraphicManager.h"
#include "game/story/stage/effects/AdvScreenEffects.h"
#include "game/story/stage/effects/AdvTweenPlayer.h"
#include "game/story/stage/effects/ImageEffects.h"
#include "game/story/workshop/Rehearsal.h"
#include "game/story/workshop/StoryImporter.h"

using namespace game;

namespace {

struct Show {
    explicit Show(const AdvImportScenarios& scenarios)
        : scene(World::Current().CreateScene(Join("Effects", ++count))), engine(MakeEngine(scene)),
          reader(scenarios, engine) {}
    ~Show() { World::Current().UnloadScene(scene.Name()); }

    static AdvEngine& MakeEngine(Scene& scene) {
        StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
        BuildObject("<StoryStage/>", scene);
        BuildObject("<StoryEffects/>", scene);
        return scene.container.Get<AdvEngine>();
    }
    AdvScreenEffects& Screen() const { return *engine.EffectManager().Screen(); }

    // What a save would keep of all that is seen.
    std::string Seen() const {
        BinaryWriter writer;
        engine.GraphicManager().OnWrite(writer);
        engine.Cameras().OnWrite(writer);
        Screen().OnWrite(writer);
        return writer.Take();
    }

    static inline int count = 0;
    Scene& scene;
    AdvEngine& engine;
    Rehearsal reader;
};

class EffectTest : public testing::Test {
  protected:
    World world;
    Ui ui{world};
    AdvImportScenarios trial = StoryImporter().Import(SOURCE_DIR "/tests/story/trial");
    EffectTest() { ui.SetWindow({1080, 1920}); }
};

enum class Reader { Patient, Tapping, Skipping };

std::string Read(const AdvImportScenarios& trial, const char* label, Reader how) {
    Show show(trial);
    show.engine.Config().IsSkip = how == Reader::Skipping;
    show.engine.StartGame(label);
    for (int frame = 0; frame < 20'000 && !show.engine.IsEndScenario(); ++frame) {
        show.reader.Tap();
        // What goes on for ever waits for a tap.
        if (how != Reader::Patient || frame % 120 == 0) show.engine.Page().InputSendMessage(), show.engine.UiManager().IsInputTrig = true;
        World::Current().Step(1 / 60.f);
    }
    EXPECT_TRUE(show.engine.IsEndScenario()) << label << " stops at " << show.engine.Page().Text();
    World::Current().StepUntil([&] { return !show.engine.GraphicManager().IsLoading(); });
    return show.Seen();
}

TEST_F(EffectTest, AllEndAndEndAlikeHoweverOneReads) {
    for (const char* label : {"Effects", "Screen"}) {
        const std::string seen = Read(trial, label, Reader::Patient);
        EXPECT_EQ(Read(trial, label, Reader::Tapping), seen) << label;
        EXPECT_EQ(Read(trial, label, Reader::Skipping), seen) << label;
    }
}

}  // namespace
