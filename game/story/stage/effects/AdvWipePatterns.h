// How a wipe covers the screen and uncovers it: which values of the shader move, and when.
#pragma once

#include "engine/motion/Tween.h"
#include "engine/render/Material.h"
#include "game/Game.h"

namespace game {

// What the shader Wipe reads.
struct AdvWipeValues {
    ShaderValue progress, secondProgress, thirdProgress, fourthProgress, stepTrigger, offset, phase, unitColor, dotColor;

    void Reset();  // but for the grid of dots
    void GiveTo(Material& material) const;
};

class IAdvWipePattern {
  public:
    virtual ~IAdvWipePattern() = default;
    virtual const char* MaterialName() const = 0;  // a keyword of the shader
    virtual void Setup(AdvWipeValues& values) = 0;
    // Their ends are those of the wipe. What belongs to `owner` ends with it.
    virtual Tween WipeIn(const Tracked& owner, AdvWipeValues& values, float seconds) = 0;
    virtual Tween WipeOut(const Tracked& owner, AdvWipeValues& values, float seconds) = 0;
    virtual void Update(AdvWipeValues&, float /*seconds*/) {}  // each frame, as long as it is there

    // The option is Twotone's direction. An unknown name is the first one, as is an unknown direction.
    static std::unique_ptr<IAdvWipePattern> Create(std::string_view name, std::string_view option);
    static std::vector<std::string> Names();
    static const std::vector<std::string> Directions;  // eighths of a turn, counter-clockwise
};

}  // namespace game
