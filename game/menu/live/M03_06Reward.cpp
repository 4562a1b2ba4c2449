#include "game/menu/live/M03_06Reward.h"

namespace game {

void M03_06Reward::SetData(const MusicRewardData& data) {
    _icon->Show(data.reward.type, data.reward.id, data.reward.count);
    _condition->SetText(data.condition);
    _clear->SetActive(data.isAchieved);
}

}  // namespace game
