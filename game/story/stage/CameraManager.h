// The cameras through which a story is seen. This one has none.
#pragma once

#include "game/story/saves/IAdvSaveParticipant.h"

namespace game {

class CameraManager : public IAdvSaveParticipant {
  public:
    std::string SaveKey() const override { return "CameraManager"; }
    void OnWrite(BinaryWriter&) override {}
    void OnRead(BinaryReader&) override {}

    // All cameras back to their places, without effects.
    virtual void Clear() {}
};

}  // namespace game
