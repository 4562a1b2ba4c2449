// The pictures of a story in their layers: places, artists, things. This one shows nothing.
#pragma once

#include <functional>

#include "game/story/saves/IAdvSaveParticipant.h"

namespace game {

class AdvSettingDataManager;
class StringGridRow;

class AdvGraphicManager : public IAdvSaveParticipant {
  public:
    std::string SaveKey() const override { return "AdvGraphicManager"; }
    void OnWrite(BinaryWriter&) override {}
    void OnRead(BinaryReader&) override {}

    // Builds the layers that the setting sheets name.
    virtual void BootInit(AdvSettingDataManager&) {}
    virtual bool IsLoading() const { return false; }
    virtual void Clear() {}

    // A picture that can be tapped: its shape, or its rectangle. The row is for messages; there may be none.
    virtual void AddClickEvent(const std::string& /*name*/, bool /*isPolygon*/, const StringGridRow*,
                               std::function<void()> /*onClick*/) {}
    virtual void RemoveClickEvent(const std::string& /*name*/) {}
};

}  // namespace game
