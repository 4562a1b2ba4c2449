// Moves some values of its object for a while and then removes itself. Nobody waits for what isn't seen.
#pragma once

#include "game/story/AdvTime.h"
#include "game/story/PageNow.h"
#include "game/story/stage/EndValues.h"
#include "game/story/stage/effects/MovedValue.h"

namespace game {

class AdvMovement : public Component, public IAdvMovement {
  public:
    virtual bool IsLoop() const = 0;  // it doesn't end by itself

    void ShowEnd() final;
    void ShowNow() final;
    // Older ones on the same values end first, so that the newest has the last word.
    void SkipToEnd() final;
    // Where it is now.
    void Finish() { GetObject().Remove(*this); }

  protected:
    virtual void Advance(float seconds) = 0;
    // The last state; without a time of its own, the first one.
    virtual void ApplyEnd() = 0;
    virtual void OnSkip() {}  // what still lay ahead and isn't a value
    virtual std::vector<MovedValue> Values() const = 0;

    // Those that began before this one and move the same values come to their end.
    template <class Movement>
    void EndOlder() {
        const auto mine = Values();
        const auto isMine = [&](const MovedValue& value) { return std::ranges::find(mine, value) != mine.end(); };
        for (const auto components = GetObject().Components(); auto& component : components) {
            if (component.get() == this) break;
            AdvMovement* older = dynamic_cast<Movement*>(component.get());
            if (older && std::ranges::any_of(older->Values(), isMine)) older->SkipToEnd();
        }
    }

    std::function<void()> _end;

  private:
    void Update() override;
    void OnDisable() override { TellEnd(); }
    void OnDestroy() override { TellEnd(); }
    void TellEnd();

    Inject<AdvTime> _time;
    Inject<PageNow> _page;
    std::vector<float> _now;  // while the end is shown
};

}  // namespace game
