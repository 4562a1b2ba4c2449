// A mission in a list of them, with one button for what it needs next:
//
//   EnhScrollerController<MissionItem> _missions;     // <List field="_missions" cell="MissionItem"/>
//   Task<> OnClickMission(const MissionCellData& mission);
#pragma once

#include "engine/ui/Slider.h"
#include "game/menu/missions/MissionCellData.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/EveryIconS.h"

namespace game {

class MissionItem : public EnhCellView<MissionCellData> {
    Ref<Text> _summary, _period, _progress;
    Ref<Gauge> _gauge;
    Ref<Object> _beginner;
    std::vector<Ref<Object>> _rewards;  // as many as there is room for
    std::vector<Ref<EveryIconS>> _icons;
    std::vector<Ref<Text>> _counts;
    Ref<Object> _button;
    std::vector<Ref<Object>> _looks;  // of the button: to go there, to watch, to receive
    Ref<Object> _received;
    FIELDS(MissionItem, (ListCell), _summary, _period, _progress, _gauge, _beginner, _rewards, _icons, _counts, _button,
           _looks, _received)

    void UpdateCellView() override;
    void ShowRewards();
    void ShowState(MissionItemState state);
};

}  // namespace game
