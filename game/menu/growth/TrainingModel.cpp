#include "game/menu/growth/TrainingModel.h"

namespace game {

void TrainingModel::Load(bool isNewVisit) {
    const std::vector<TrainingItem> before = isNewVisit ? std::vector<TrainingItem>() : std::move(_plan.items);
    _plan = {};
    _card = _player->FindCard(CardId());
    const auto row = GetMasterSubSystem().cards.GetById(CardId());
    if (!_card || !row) return;
    _plan = Describe(*_card, *row);
    _plan.gold = _player->GetGoldCount();
    for (size_t i = 0; i < _plan.items.size(); ++i) {
        TrainingItem& item = _plan.items[i];
        item.owned = _player->GetItemCount(item.id);
        if (i < before.size()) item.chosen = std::min(before[i].chosen, item.owned);
    }
}

std::vector<GainedObject> TrainingModel::Costs() const {
    std::vector<GainedObject> costs;
    for (const TrainingItem& item : _plan.items)
        if (item.chosen > 0) costs.push_back({"item", item.id, item.chosen});
    costs.push_back({"item", GetMasterSubSystem().constants.ITEM_ID_GOLD, uint32_t(_plan.Price())});
    return costs;
}

Task<bool> TrainingModel::TrainAsync() {
    if (!_plan.CanTrain()) co_return false;
    std::vector<ItemCosts> costs;
    for (const GainedObject& cost : Costs()) costs.push_back(_player->BuildItemCost(cost.id, int(cost.count)));
    if (!co_await SendAsync(std::move(costs))) co_return false;
    _plan.ChooseNone();
    co_return true;
}

}  // namespace game
