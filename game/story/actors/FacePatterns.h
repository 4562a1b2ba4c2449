// A drawn face whose eyes and mouth change for a moment: what blinks and speaks does it through this.
#pragma once

#include "game/story/settings/MiniAnimationData.h"

namespace game {

class FacePatterns {
  public:
    virtual ~FacePatterns() = default;
    // The part as a frame wants it. False: this face has no such part now.
    virtual bool ShowFrame(const std::string& part, const MiniAnimationData::Data& frame) = 0;
    // As its sheet wants it.
    virtual void ShowRest(const std::string& part) = 0;
};

}  // namespace game
