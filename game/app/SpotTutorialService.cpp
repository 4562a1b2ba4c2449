#include "game/app/SpotTutorialService.h"

#include "engine/core/World.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/master/ClientMaster.h"

namespace game {

using Keys = PlayerPrefsKeys;

static const Installer installer([](Container& services) { services.Bind<SpotTutorialService>(); });

bool SpotTutorialService::ShouldShowSpotTutorial(std::string_view id) const {
    return !_player->IsInTutorial() && !_clientMaster->AssetTutorial.GetPages(id).empty() && !IsSeen(id);
}

bool SpotTutorialService::IsDue(std::string_view id) const {
    if (!ShouldShowSpotTutorial(id)) return false;
    return World::Current().time.now >= _quietUntil || _clientMaster->AssetTutorial.GetPages(id).front()->at_once;
}

bool SpotTutorialService::IsSeen(std::string_view id) {
    const std::vector<std::string> seen = Keys::GetStringList(Keys::MENU_SPOT_TUTORIAL);
    return std::ranges::find(seen, id) != seen.end();
}

bool SpotTutorialService::IsLookedAt(const SceneId& screen) const {
    return _presenter->IsCurrentScene(screen) && _presenter->CanInput() && !_presenter->IsDialogShowing();
}

Task<bool> SpotTutorialService::ShowSpotTutorialIfNeeded(std::string id) {
    if (!IsDue(id)) co_return false;
    const SceneId screen = _presenter->GetCurrentSceneId();
    co_await Until([&] { return IsLookedAt(screen) || !_presenter->IsCurrentScene(screen); });
    if (!_presenter->IsCurrentScene(screen)) co_return false;
    co_await ShowTutorialPages(std::move(id));
    co_return true;
}

Task<> SpotTutorialService::Open(std::string id, SceneId screen) {
    co_await _presenter->WaitUntilInputUnblockedAsync();
    _shared->Of<OpenGuide>().key = std::move(id);
    co_await _presenter->TryNavigateAsync(screen);
}

void SpotTutorialService::MarkSpotTutorialSeen() {
    constexpr double quietSeconds = 90;
    if (!_player->IsInTutorial()) _quietUntil = World::Current().time.now + quietSeconds;
    MarkSeen({_shared->Of<OpenGuide>().key});
}

void SpotTutorialService::MarkSeen(const std::vector<std::string>& ids) {
    std::vector<std::string> seen = Keys::GetStringList(Keys::MENU_SPOT_TUTORIAL);
    const size_t before = seen.size();
    for (const std::string& id : ids)
        if (std::ranges::find(seen, id) == seen.end()) seen.push_back(id);
    if (seen.size() > before) Keys::SetStringList(Keys::MENU_SPOT_TUTORIAL, seen, true);
}

void SpotTutorialService::MarkAllSeen() {
    std::vector<std::string> ids;
    for (const auto& page : _clientMaster->AssetTutorial.GetAll()) ids.push_back(page->group_id);
    MarkSeen(ids);
}

}  // namespace game
