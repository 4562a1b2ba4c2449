// Whoever has a part in a story's saves writes a record of its own and reads it back, under a key that never changes.
#pragma once

#include <string>

#include "engine/data/Binary.h"
#include "game/Game.h"

namespace game {

class IAdvSaveParticipant {
  public:
    virtual ~IAdvSaveParticipant() = default;
    virtual std::string SaveKey() const = 0;
    virtual void OnWrite(BinaryWriter& writer) = 0;
    // What it throws is logged, and the others go on: whatever was read until then must be harmless.
    virtual void OnRead(BinaryReader& reader) = 0;
};

// One that is also told to forget its state, before a story begins or another save is loaded.
class IAdvCustomSaveDataIO : public IAdvSaveParticipant {
  public:
    virtual void OnClear() = 0;
};

}  // namespace game
