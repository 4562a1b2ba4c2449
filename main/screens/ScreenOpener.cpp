#include "main/screens/ScreenOpener.h"

#include <regex>

#include "engine/core/World.h"
#include "engine/tour/Tour.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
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
    Tour::AddVerb("guide", [&services](const Tour::Words& words) {
        return services.Get<SpotTutorialService>().ShowTutorialPages(words.at(0));
    });
    Tour::AddVerb("forget-guides", [](const Tour::Words&) -> Task<> {
        PlayerPrefsKeys::SetStringList(PlayerPrefsKeys::MENU_SPOT_TUTORIAL, {});
        return {};
    });
});

}  // namespace

ScreenSetup::ScreenSetup(const SceneId& scene, Needs needs) { Setups()[scene] = std::move(needs); }

const ScreenSetup::Needs& ScreenSetup::Of(const SceneId& scene) { return Setups()[scene]; }

bool ScreenOpener::IsScreen(const SceneId& scene) const {
    return _sceneGroups->Find(scene) || std::regex_match(scene.Name(), std::regex("[A-Z][0-9]{2}_[0-9]{2}"));
}

Task<> ScreenOpener::Open(SceneId scene) {
    if (!_sceneGroups->Find(scene))
        throw std::runtime_error(scene.Name() + " can't open: it has no row in assets/data/SceneGroupAsset.json");
    co_await Until([this] { return !_isOpening; });
    _isOpening = true;
    const ScopeGuard opened([this] { _isOpening = false; });
    co_await WaitForRoot();
    co_await WaitUntilInputUnblockedAsync();
    co_await UnloadAllScenesAsync();
    ClearAllHistories();
    if (!_hasAccount) co_await BringPlayer();
    if (!_hasPlayer && ScreenSetup::Of(scene).login) co_await LogIn();

    std::vector<SceneId> way{scene};  // from the front down to the page
    for (;;) {
        const SceneId& above = ScreenSetup::Of(way.back()).above;
        if (above.IsNone() && _sceneGroups->Find(way.back())->Layer == 0) break;
        way.push_back(above.IsNone() ? "M03_01" : above);
    }
    for (; !way.empty(); way.pop_back()) {
        const ScreenSetup::Needs& needs = ScreenSetup::Of(way.back());
        if (needs.set) needs.set(*_shared);
        if (needs.prepare) co_await needs.prepare(World::Current().services);
        co_await WaitUntilInputUnblockedAsync();
        co_await NavigateAsync(way.back());
    }
}

// What lies over every screen, with texts and sounds.
Task<> ScreenOpener::WaitForRoot() {
    if (GetCurrentSceneId().IsNone() && !_hasRoot) M00_01View::takeOver = [this] { _hasRoot = true; };
    co_await Until([this] { return _hasRoot || !GetCurrentSceneId().IsNone(); });
}

Task<> ScreenOpener::BringPlayer() {
    if (makePlayer) {
        PlayerPrefsKeys::saveSlot = 1;  // what the player of this device has saved stays
        _graphics->SetHighQuality(true);
        const demo::Server::Login player = makePlayer();
        co_await _session->SaveAccount(player.id, player.token);
    }
    co_await GetClientMaster().LoadAsync();
    _guides->MarkAllSeen();  // who is that far knows the screens
    _hasAccount = true;
}

Task<> ScreenOpener::LogIn() {
    _hasPlayer =
        co_await _session->StartAsync() && co_await _session->LoginAsync() && co_await _player->RefreshPlayerAsync();
    if (!_hasPlayer) throw std::runtime_error("the player can't log in");
}

}  // namespace game
