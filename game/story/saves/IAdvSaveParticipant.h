// Whoever has a part in a story's saves writes a record of its own and reads it back, under a key that never changes.
#pragma once

#include <functional>
#include <string>

#include "engine/data/Binary.h"
#include "game/Game.h"

namespace game {

class IAdvSaveParticipant {
  public:
    virtual ~IAdvSaveParticipant() = default;
    virtual std::string SaveKey() const = 0;
    virtual void OnWrite(BinaryWriter& writer) = 0;
    // The place of the reader is kept at every page and seldom written to a file. Whoever has much to write gives back how
    // its present state is written later; none: OnWrite is called at once.
    using WriteLater = std::function<void(BinaryWriter& writer)>;
    virtual WriteLater Remember() { return {}; }
    // What it throws is logged, and the others go on: whatever was read until then must be harmless.
    virtual void OnRead(BinaryReader& reader) = 0;
};

// One that is also told to forget its state, before a story begins or another save is loaded.
class IAdvCustomSaveDataIO : public IAdvSaveParticipant {
  public:
    virtual void OnClear() = 0;
};

}  // namespace game
