// An episode that is played on a stage of its own, without a display.
#pragma once

#include "engine/core/Log.h"
#include "engine/scene/SceneBuilder.h"
#include "game/story/StoryInstaller.h"
#include "game/story/workshop/Rehearsal.h"

namespace game {

struct Performance {
    explicit Performance(const AdvImportScenarios& scenarios)
        : scene(World::Current().CreateScene(Join("Stage", ++count))),
          engine(MakeEngine(scene)),
          rehearsal(scenarios, engine) {}
    ~Performance() { World::Current().UnloadScene(scene.Name()); }

    static AdvEngine& MakeEngine(Scene& scene) {
        StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
        BuildObject("<StoryStage/>", scene);
        BuildObject("<StoryEffects/>", scene);
        return scene.container.Get<AdvEngine>();
    }

    static inline int count = 0;
    Scene& scene;
    AdvEngine& engine;
    Rehearsal rehearsal;
};

}  // namespace game
