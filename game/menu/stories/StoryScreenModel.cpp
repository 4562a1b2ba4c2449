#include "game/menu/stories/StoryScreenModel.h"

#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "game/AppLog.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/menu/parts/ChosenStory.h"
#include "game/story/StoryInstaller.h"

namespace game {

namespace {

const Installer installer([](Container& services) {
    services.Bind<StoryScreenModel>();
    World& world = World::Current();
    world.buildScene = [build = std::move(world.buildScene)](Scene& scene) {
        if (scene.Name() == "M90_01") StoryInstaller::InstallAll(scene.container, StoryStaging::Full);
        build(scene);
    };
});

std::shared_ptr<const AdvImportScenarios> ReadScenarios(const std::filesystem::path& file) {
    const auto text = ReadFile(file);
    if (!text) throw std::runtime_error("the story " + file.string() + " can't be read");
    return std::make_shared<AdvImportScenarios>(ReadJson<AdvImportScenarios>(*text, file.string()));
}

}  // namespace

Task<std::shared_ptr<const AdvImportScenarios>> StoryScreenModel::LoadScenariosAsync() {
    const StoryLaunch launch = _shared->Of<StoryLaunch>();
    try {
        if (!launch.file.empty()) co_return ReadScenarios(launch.file);
        co_return co_await _content->Load<AdvImportScenarios>("scenarios/" + launch.storyId + ".scenarios");
    } catch (const Cancelled&) {
        throw;
    } catch (const std::exception& error) {
        AppLog::Error("The episode ", launch.storyId, " can't be read: ", error.what());
        co_return nullptr;
    }
}

bool StoryScreenModel::IsPostProcessEnabled() const {
    using Keys = PlayerPrefsKeys;
    if (!Keys::HasKey(Keys::OPTION_SYSTEM_POSTPROCESS)) Keys::SetBool(Keys::OPTION_SYSTEM_POSTPROCESS, true);
    return Keys::GetBool(Keys::OPTION_SYSTEM_POSTPROCESS);
}

std::string StoryScreenModel::FindColor(std::string AssetUnitParam::*color, const char* otherwise) const {
    const auto scenario = _master->scenarios.GetById(_shared->Of<ChosenStory>().id);
    const auto unit = scenario ? _clientMaster->AssetUnit.Get(scenario->unit_id) : nullptr;
    return unit ? (*unit).*color : otherwise;
}

Task<> StoryScreenModel::WaitUntilDialogsClosedAsync() {
    co_await Until([this] { return !IsDialogShowing(); });
    co_await WaitUntilInputUnblockedAsync();
}

Task<> StoryScreenModel::GoOnAsync() {
    const SceneId screen = std::exchange(_nextScreen, SceneId::None);
    co_await UnloadAllScenesAsync();
    co_await NavigateAsync("M04_01");
    if (screen.IsNone()) co_return;
    co_await FadeOutBlackAsync(0);  // the episodes are there for who comes back
    co_await WaitUntilInputUnblockedAsync();
    co_await NavigateAsync(screen);
    co_await FadeInAsync(0.5f);
}

}  // namespace game
