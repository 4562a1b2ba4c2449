#include "game/menu/stories/EpisodeListModel.h"

#include "game/AnalyticsEventSender.h"
#include "game/Installer.h"
#include "game/menu/stories/StoryLaunch.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<EpisodeListModel>(); });

std::vector<StoryMenuCellData> EpisodeListModel::BuildEpisodeCells() {
    std::vector<StoryMenuCellData> cells;
    const std::string& id = _shared->Of<ChosenStory>().id;
    const PlayerDataService::State player = _player->PlayerState;
    const auto scenario = std::ranges::find(player->scenarios, id, [](const auto& owned) { return owned->id; });
    if (scenario == player->scenarios.end()) return cells;
    for (const auto& episode : _master->stories.GetByScenarioId(id)) {
        const auto& owned = (*scenario)->stories;
        const auto story = std::ranges::find(owned, episode->id, [](const auto& each) { return each->storyId; });
        const bool isLocked = story == owned.end();
        cells.push_back({.storyId = episode->id,
                         .numberLabel = GetText("UI_TEXT_M04_01_06", {{episode->no}}),
                         .title = GetText(isLocked ? "UI_TEXT_M04_01_08" : episode->name),
                         .isNew = !isLocked && (*story)->playedCount == 0,
                         .isLocked = isLocked,
                         .eventName = isLocked ? FindEventName(*episode) : ""});
    }
    if (const auto row = _master->scenarios.GetById(id)) _panel = _stories->BuildPanel(*row);
    return cells;
}

std::string EpisodeListModel::FindEventName(const StoryEntity& episode) const {
    const auto event = _master->events.GetById(episode.event_id);
    return event ? GetText(event->name) : "";
}

Task<bool> EpisodeListModel::StartEpisodeAsync(std::string storyId) {
    if (!co_await _storyApi->StartStoryAsync(storyId)) co_return false;
    _shared->Of<StoryLaunch>() = {.storyId = storyId};
    _analytics->SendEvent(StoryAnalyticsEvent(std::move(storyId)));
    co_return true;
}

Task<> EpisodeListModel::ShowLockedEpisodeDialogAsync(std::string eventName) {
    co_await ShowCommonDialogAsync("D04_01_01", {std::move(eventName)});
}

}  // namespace game
