#include "game/menu/stories/StorySelectModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<StorySelectModel>(); });

std::vector<StoryScenarioCellData> StorySelectModel::BuildScenarioCells() const {
    std::vector<StoryScenarioCellData> cells;
    const PlayerDataService::State player = _player->PlayerState;
    for (const auto& scenario : player->scenarios) {
        const auto row = _master->scenarios.GetById(scenario->id);
        const auto openAt = row ? GameUtility::TryParseDate(row->open_at) : std::nullopt;
        if (!openAt || GameUtility::GetNow() < *openAt) continue;
        const auto isUnread = [](const RecordPtr<Story>& story) { return story->playedCount == 0; };
        StoryScenarioCellData& cell = cells.emplace_back(BuildPanel(*row));
        cell.isNew = std::ranges::any_of(scenario->stories, isUnread);
    }
    std::ranges::sort(cells, std::greater(), &StoryScenarioCellData::sort);
    return cells;
}

StoryScenarioCellData StorySelectModel::BuildPanel(const ScenarioEntity& row) const {
    std::vector<std::string> images{row.image_id1, row.image_id2, row.image_id3, row.image_id4};
    std::erase(images, "");
    return {.scenarioId = row.id,
            .unitId = row.unit_id,
            .title = GetText(row.name),
            .unitName = GetText(row.unit_name),
            .sort = row.sort,
            .imageIds = std::move(images)};
}

}  // namespace game
