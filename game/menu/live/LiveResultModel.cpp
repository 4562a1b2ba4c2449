#include "game/menu/live/LiveResultModel.h"

#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveResultModel>(); });

Task<std::vector<GainedObject>> LiveResultModel::FinishAsync() {
    std::vector<GainedObject> rewards;
    if (_live->PlayId == 0) co_return rewards;
    if (!co_await _live->FinishLiveAsync()) co_return rewards;
    _live->PlayId = 0;  // it is over
    // The same thing may come from several sides.
    const auto add = [&](const std::vector<GainedObject>& objects) {
        for (const GainedObject& object : objects) {
            const auto same = std::ranges::find_if(
                rewards, [&](auto& reward) { return reward.type == object.type && reward.id == object.id; });
            if (same == rewards.end()) rewards.push_back(object);
            else same->count += object.count;
        }
    };
    const GameFinishResponse& answer = *_live->LastFinishResponse;
    add(answer.gainedObjects);
    add(answer.musicMissionGainedObjects);
    if (answer.eventGainedObjects) add(answer.eventGainedObjects->gainedObjects);
    co_return rewards;
}

}  // namespace game
