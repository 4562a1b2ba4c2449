/*
 * Leads through the tutorial by one table of step numbers and scenes. Lookups take the first entry
 * at or above a number, so a step between two entries counts as the later one. Only
 * AdvanceTutorialStep asks the server, through TutorialApiService.
 */
#include "game/player/TutorialService.h"

#include "game/player/TutorialApiService.h"

namespace game {

namespace {

struct Step {
    int number;
    SceneId scene;
};

const std::vector<Step>& Steps() {
    // Has to stay ascending by number, since StepFrom does a binary search.
    static const std::vector<Step> steps = {{200, "M17_03"}, {300, "M17_08"}, {400, "M01_06"}, {500, "G91_02"},
                                            {600, "M17_11"}, {700, "M17_09"}, {800, "M02_01"}, {900, "M12_09"}};
    return steps;
}

auto StepFrom(int number) { return std::ranges::lower_bound(Steps(), number, {}, &Step::number); }

}  // namespace

int TutorialService::GetNextTutorialStep(int step) const {
    auto present = StepFrom(step), end = Steps().end();
    // 200 gives 300, and 250 gives 400; 900 and anything above give lastStep.
    return present == end || present + 1 == end ? lastStep : (present + 1)->number;
}

Task<bool> TutorialService::AdvanceTutorialStep(int step) {
    auto player = _player->PlayerState.Get()->player;
    // A step already reached needs no request, so a late call can't take the player back.
    if (player && player->tutorialStep >= step) co_return true;
    co_return co_await _api->AdvanceStepAsync(step);
}

SceneId TutorialService::GetResumeScene() const {
    auto player = _player->PlayerState.Get()->player;
    auto present = StepFrom(player ? player->tutorialStep : 0);
    return present == Steps().end() ? SceneId::None : present->scene;
}

}  // namespace game
