#include "game/menu/stories/StoryScreenModel.h"

#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "game/Installer.h"
#include "game/story/StoryInstaller.h"

namespace game {

namespace {

const Installer installer([](Container& services) {
    services.Bind<StoryScreenModel>();
    World& world = World::Current();
    world.buildScene = [build = std::move(world.buildScene)](Scene& scene) {
        if (scene.Name() == SceneId::M90_01.Name()) StoryInstaller::InstallAll(scene.container, StoryStaging::Full);
        build(scene);
    };
});

}  // namespace

Task<std::shared_ptr<const AdvImportScenarios>> StoryScreenModel::LoadScenariosAsync() {
    const std::filesystem::path& file = _shared->Of<StoryLaunch>().file;
    if (file.empty()) co_return co_await _content->Load<AdvImportScenarios>("scenarios/" + GetStoryId() + ".scenarios");
    const auto text = ReadFile(file);
    if (!text) throw std::runtime_error("the story " + file.string() + " can't be read");
    co_return std::make_shared<AdvImportScenarios>(ReadJson<AdvImportScenarios>(*text, file.string()));
}

}  // namespace game
