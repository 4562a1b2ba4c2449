// The pictures of a story in their layers: places, artists, things. This one shows nothing.
#pragma once

#include "game/story/saves/IAdvSaveParticipant.h"

namespace game {

class AdvSettingDataManager;

class AdvGraphicManager : public IAdvSaveParticipant {
  public:
    std::string SaveKey() const override { return "AdvGraphicManager"; }
    void OnWrite(BinaryWriter&) override {}
    void OnRead(BinaryReader&) override {}

    // Builds the layers that the setting sheets name.
    virtual void BootInit(AdvSettingDataManager&) {}
    virtual bool IsLoading() const { return false; }
    virtual void Clear() {}
};

}  // namespace game
