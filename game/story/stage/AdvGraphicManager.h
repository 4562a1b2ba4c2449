// The pictures of a story in their layers: places, artists, things. This one shows nothing.
#pragma once

#include "game/Game.h"

namespace game {

class AdvSettingDataManager;

class AdvGraphicManager {
  public:
    virtual ~AdvGraphicManager() = default;

    // Builds the layers that the setting sheets name.
    virtual void BootInit(AdvSettingDataManager&) {}
    virtual bool IsLoading() const { return false; }
    virtual void Clear() {}
};

}  // namespace game
