// Covers its rectangle with an animated pattern in two colours, and uncovers it again. Fingers reach what lies behind.
#pragma once

#include "engine/ui/Graphic.h"
#include "game/story/stage/effects/AdvWipePatterns.h"

namespace game {

// What a wipe looks like. Saves keep it.
struct WipeLook {
    std::string name, option;  // IAdvWipePattern::Create
    Color unitColor, dotColor;
    FIELDS(WipeLook, (), name, option, unitColor, dotColor)
};

class WipeTransition : public Graphic {
  public:
    WipeTransition() { _blocks = false; }

    // Each calls `end` once: also when the next one takes over. Times are kept, whoever skips.
    void StartWipe(const WipeLook& look, float seconds, std::function<void()> end = {});
    void StopWipe(float seconds, float waitTime, std::function<void()> end = {});
    void Finish();  // what runs is over at once

    bool IsCovering() const { return _isCovering; }  // or about to
    const WipeLook& Look() const { return _look; }

  private:
    void Wake() override;
    void Update() override;
    bool IsSeen() const override { return bool(_pattern); }
    void Build(Mesh& mesh) override;
    void End();
    void Hide();
    FIELDS(WipeTransition, (Graphic))

    WipeLook _look;
    AdvWipeValues _values;
    std::unique_ptr<IAdvWipePattern> _pattern;
    Tween _running;
    std::function<void()> _end;
    std::function<void()> _uncovered;  // of those that stop it before it covers all
    bool _isCovering = false;
};

}  // namespace game
