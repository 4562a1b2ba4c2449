#include "game/menu/live/LiveResultModel.h"

#include "game/app/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveResultModel>(); });

Task<std::vector<GainedObject>> LiveResultModel::FinishAsync() {
    std::vector<GainedObject> rewards;
    if (_live->PlayId == 0) co_return rewards;
    const Task<bool> finish = _live->FinishLiveAsync();
    if (!co_await finish) co_return rewards;
    const GameFinishResponse& answer = *_live->LastFinishResponse;
    rewards = answer.gainedObjects;
    rewards.insert(rewards.end(), answer.musicMissionGainedObjects.begin(), answer.musicMissionGainedObjects.end());
    if (answer.eventGainedObjects) {
        const auto& won = answer.eventGainedObjects->gainedObjects;
        rewards.insert(rewards.end(), won.begin(), won.end());
    }
    co_return rewards;
}

std::string LiveResultModel::IconOf(const GainedObject& reward) const {
    const ClientMaster& tables = GetClientMaster();
    if (const auto card = tables.AssetCard.Get(reward.id)) return card->icon_s;
    if (const auto item = tables.AssetItem.Get(reward.id.empty() ? reward.type : reward.id)) return item->icon_s;
    return "";
}

}  // namespace game
