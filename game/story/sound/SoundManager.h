// The story's voices, music and noises. This one is silent.
#pragma once

#include "game/story/saves/IAdvSaveParticipant.h"

namespace game {

class SoundManager : public IAdvSaveParticipant {
  public:
    std::string SaveKey() const override { return "SoundManager"; }
    void OnWrite(BinaryWriter&) override {}
    void OnRead(BinaryReader&) override {}

    virtual bool IsLoading() const { return false; }
    virtual void StopBgm() {}
    virtual void StopAmbience() {}
    virtual void StopVoice() {}
    virtual void StopVoiceIgnoreLoop() {}  // loops go on
    virtual void StopAllLoop() {}
};

}  // namespace game
