// Episodes: which are open, and which were read.
#include "demo/server/Progress.h"
#include "demo/server/Routes.h"

namespace demo {

void StartStory(Call& call) {
    if (!call.Player().HasStory(call.Name())) throw Refusal{"NOT_FOUND"};
}

// Reading an episode opens the one after it.
void PlayStory(Call& call) {
    auto& player = call.Player();
    auto* row = call.world.stories.Find(call.Name());
    if (!row || !player.HasStory(row->id)) throw Refusal{"NOT_FOUND"};
    auto& scenario = *FindBy(player.scenarios, &Scenario::id, row->scenario_id);
    if (!FindBy(scenario.stories, &Story::storyId, row->id)->playedCount++) CountMissions(player, "story", 1);
    for (auto& next : call.world.stories)
        if (next.scenario_id == row->scenario_id && next.no == row->no + 1 && next.unlock == "read")
            FindOrAdd(scenario.stories, &Story::storyId, next.id);
    call.answer.Add("scenarios", std::vector{scenario});
}

}  // namespace demo
