#include "game/menu/home/M19_02RewardIcon.h"

namespace game {

void M19_02RewardIcon::Setup(const LoginBonusDayCellData& day) {
    _rewardIcon->Show(day.kind, day.objectId);
    _textDay->SetText("Day " + day.dayText);
    _textRewardCount->SetText(day.countText);
    _before->SetActive(day.isBefore);
    _today->SetActive(day.isToday);
    _specialFrame->SetActive(day.isSpecial);
    _getIcon->SetActive(day.isBefore);
    _nextIcon->SetActive(false);
}

}  // namespace game
