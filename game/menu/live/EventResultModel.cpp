#include "game/menu/live/EventResultModel.h"

namespace game {

bool EventResultModel::HasNewEpisode() const {
    const auto& paid = _live->LastFinishResponse->eventGainedObjects;
    return paid && std::ranges::find(paid->gainedObjects, ConstantList::OBJECT_STORY, &GainedObject::type) !=
                       paid->gainedObjects.end();
}

}  // namespace game
