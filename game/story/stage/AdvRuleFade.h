// Pictures that come and go through a mask: the darkest parts of the rule first.
#pragma once

#include <functional>
#include <string>

#include "engine/core/Object.h"
#include "game/Game.h"

namespace game {

class AdvAnimationData;

struct AdvRuleFadeArgs {
    std::string RuleName;
    float Vague = 0.2f;  // how soft the edge is
    float Time = 0.2f;   // seconds, when nobody skips
    const AdvAnimationData* Animation = nullptr;  // drives the fade instead of the time
};

// Whatever a rule fade works on: graphic objects, and layers with all their pictures.
class IAdvFadeSkippable {
  public:
    virtual ~IAdvFadeSkippable() = default;
    virtual void RuleFadeIn(const AdvRuleFadeArgs& args, std::function<void()> end) = 0;
    virtual void RuleFadeOut(const AdvRuleFadeArgs& args, std::function<void()> end) = 0;
    virtual void SkipRuleFade() = 0;
};

}  // namespace game
