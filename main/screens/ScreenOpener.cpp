#include "main/screens/ScreenOpener.h"

#include "engine/core/Assets.h"
#include "engine/core/World.h"
#include "engine/tour/Tour.h"
#include "game/PlayerPrefsKeys.h"
#include "game/app/Installer.h"
#include "game/app/M00_01View.h"

namespace game {

namespace {

std::map<SceneId, ScreenSetup::Needs>& Setups() {
    static std::map<SceneId, ScreenSetup::Needs> setups;
    return setups;
}

const Installer installer([](Container& services) {
    services.Bind<ScreenOpener>();
    Tour::AddVerb("open", [&services](const Tour::Words& words) {
        return services.Get<ScreenOpener>().Open(SceneId(words.at(0)));
    });
});

}  // namespace

ScreenSetup::ScreenSetup(const SceneId& scene, Needs needs) { Setups()[scene] = std::move(needs); }

const ScreenSetup::Needs& ScreenSetup::Of(const SceneId& scene) { return Setups()[scene]; }

void ScreenOpener::Check(const SceneId& scene) const {
    const auto* screen = _sceneGroups->Find(scene);
    if (!screen) throw std::runtime_error("assets/data/SceneGroupAsset.json has no screen " + scene.Name());
    for (const std::string& name : screen->Names)
        if (const std::string file = "scenes/" + name + ".xml"; !ReadAsset(file))
            throw std::runtime_error(scene.Name() + " can't open: assets/" + file + " doesn't exist yet");
}

Task<> ScreenOpener::Open(SceneId scene) {
    Check(scene);
    co_await WaitForRoot();
    co_await WaitUntilInputUnblockedAsync();
    co_await UnloadAllScenesAsync();
    ClearAllHistories();
    if (!_hasPlayer) co_await LogIn();

    std::vector<SceneId> way{scene};  // from the front down to the page
    while (_sceneGroups->Find(way.back())->Layer > 0) way.push_back(ScreenSetup::Of(way.back()).above);
    for (; !way.empty(); way.pop_back()) {
        if (const auto& prepare = ScreenSetup::Of(way.back()).prepare) co_await prepare(World::Current().services);
        co_await WaitUntilInputUnblockedAsync();
        co_await NavigateAsync(way.back(), false);
    }
}

// What lies over every screen, with texts and sounds.
Task<> ScreenOpener::WaitForRoot() {
    if (GetCurrentSceneId().IsNone() && !_hasRoot) M00_01View::takeOver = [this] { _hasRoot = true; };
    co_await Until([this] { return _hasRoot || !GetCurrentSceneId().IsNone(); });
}

Task<> ScreenOpener::LogIn() {
    if (makePlayer) {
        PlayerPrefsKeys::saveSlot = 1;  // what the player of this device has saved stays
        const demo::Server::Login player = makePlayer();
        _session->SaveAccount(player.id, player.token);
    }
    _hasPlayer =
        co_await _session->StartAsync() && co_await _session->LoginAsync() && co_await _player->RefreshPlayerAsync();
    if (!_hasPlayer) throw std::runtime_error("the player can't log in");
    co_await GetClientMaster().LoadAsync();
}

}  // namespace game
