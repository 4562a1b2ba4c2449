#include "game/menu/missions/MissionCellData.h"

#include "game/master/ConstantList.h"

namespace game {

MissionItemState MissionCellData::GetState() const {
    if (isReceived) return MissionItemState::Received;
    if (progress >= target) return MissionItemState::Get;
    if (type == ConstantList::MISSION_TYPE_VIDEO_ADS) return MissionItemState::Challenge;
    const bool leadsOn = !sceneId.IsNone() || type == ConstantList::MISSION_TYPE_SURVEY;
    return leadsOn ? MissionItemState::Jump : MissionItemState::None;
}

}  // namespace game
