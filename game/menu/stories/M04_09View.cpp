#include "game/menu/stories/M04_09View.h"

namespace game {

Task<> M04_09View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    std::vector<StoryScenarioCellData> stories = _model->BuildScenarioCells();
    _empty->SetActive(stories.empty());
    _stories.SetCellData(std::move(stories), false);
    return {};
}

}  // namespace game
