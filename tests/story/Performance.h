// An episode that is played on a stage of its own, without a display.
#pragma once

#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/story/StoryInstaller.h"
#include "game/story/stage/effects/AdvScreenEffects.h"
#include "game/story/workshop/Rehearsal.h"
#include "game/story/workshop/StoryImporter.h"

namespace game {

enum class Way { Patient, Tapping, Skipping };

struct Performance {
    explicit Performance(const AdvImportScenarios& scenarios)
        : scene(World::Current().CreateScene(Join("Stage", ++count))),
          engine(MakeEngine(scene)),
          rehearsal(scenarios, engine) {
        engine.isClearedOnEnd = false;  // as on the screen: the last picture stays
    }
    ~Performance() { World::Current().UnloadScene(scene.Name()); }

    static AdvEngine& MakeEngine(Scene& scene) {
        StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
        BuildObject("<StoryStage/>", scene);
        BuildObject("<StoryEffects/>", scene);
        return scene.container.Get<AdvEngine>();
    }

    // False: it hangs.
    bool ReadOn(Way way) {
        engine.Config().Current().isSkipUnread = true;
        for (int frame = 0; frame < 6'000 && !engine.IsEndScenario(); ++frame) {
            engine.Config().IsSkip = way == Way::Skipping;
            rehearsal.Tap();
            // What goes on for ever waits for a tap.
            if (way == Way::Tapping || frame % 240 == 239) engine.UiManager().OnPointerDown();
            World::Current().Step(1 / 60.f);
        }
        // Artists whose models come late hear that it is over, too.
        for (int i = 0; i < 5; ++i) Workers::Finish(), World::Current().Step(1 / 60.f);
        return engine.IsEndScenario();
    }

    // What a save would keep of all that is seen.
    std::string Seen() const {
        BinaryWriter writer;
        engine.GraphicManager().OnWrite(writer);
        engine.Cameras().OnWrite(writer);
        engine.EffectManager().Screen()->OnWrite(writer);
        return writer.Take();
    }

    static inline int count = 0;
    Scene& scene;
    AdvEngine& engine;
    Rehearsal rehearsal;
};

// Other rows in a chapter that has its settings.
inline AdvImportScenarios Episode(AdvImportScenarios scenarios, std::string rows) {
    scenarios.chapters[0].dataList = {{"Start", std::move(rows)}};
    return scenarios;
}

// The trial chapter: a row for each command.
class TrialChapter : public testing::Test {
  protected:
    World world;
    Ui ui{world};
    AdvImportScenarios trial = StoryImporter().Import(SOURCE_DIR "/tests/story/trial");
    TrialChapter() { ui.SetWindow({1080, 1920}); }
};

}  // namespace game
