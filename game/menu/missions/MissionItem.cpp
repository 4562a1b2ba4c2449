#include "game/menu/missions/MissionItem.h"

namespace game {

void MissionItem::UpdateCellView() {
    const MissionCellData& mission = Data();
    const int progress = std::min(mission.progress, mission.target);
    _summary->SetText(mission.summary);
    _period->SetText(mission.period);
    _progress->SetText(_model->GetText("UI_TEXT_FRACTION", TextArguments{progress, mission.target}));
    _gauge->SetValue(mission.target > 0 ? float(progress) / float(mission.target) : 1);
    _beginner->SetActive(mission.isBeginner);
    ShowRewards();
    ShowState(mission.GetState());
}

void MissionItem::ShowRewards() {
    constexpr uint32_t highestCount = 99999;
    const MasterUtility& texts = _model->GetMasterUtility();
    const std::vector<GainedObject>& rewards = Data().rewards;
    for (size_t i = 0; i < _rewards.size(); ++i) {
        const bool isThere = i < rewards.size();
        _rewards[i]->SetActive(isThere);
        if (!isThere) continue;
        _icons[i]->Show(rewards[i].type, rewards[i].id);
        const bool isCounted = rewards[i].type != ConstantList::OBJECT_CARD;
        _counts[i]->SetText(isCounted ? texts.FormatUsedItemCount(rewards[i].count, highestCount) : "");
    }
}

void MissionItem::ShowState(MissionItemState state) {
    static constexpr MissionItemState looks[] = {MissionItemState::Jump, MissionItemState::Challenge,
                                                 MissionItemState::Get};
    for (size_t i = 0; i < _looks.size(); ++i) _looks[i]->SetActive(state == looks[i]);
    _button->SetActive(state != MissionItemState::None && state != MissionItemState::Received);
    _received->SetActive(state == MissionItemState::Received);
}

}  // namespace game
