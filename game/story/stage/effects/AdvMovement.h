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
    bool EnableSave = false;          // it goes on after a load; of tweens only endless ones do
    bool isRestored = false;          // by a load: no row knows it any more
    static void SkipRestored();

    void ShowEnd() final;
    void ShowNow() final;
    void SkipToEnd() final;
    // Where it is now.
    void Finish() { GetObject().Remove(*this); }

    // The newest has the last word: what began before this one, or at all, no longer moves these values.
    static void Release(Object& object, const std::vector<MovedValue>& values, const AdvMovement* newer = nullptr);
    static void Release(const Component& component);  // all of its fields
    static void Place(Object& object, Vec3 position, Vec3 angles, Vec3 scale);
    // What newer ones are still to take over from it: a save keeps only where those end.
    std::vector<MovedValue> Followed() const;

  protected:
    virtual void Begin() {}  // unless it has
    virtual void Advance(float seconds) = 0;
    // The last state; without a time of its own, the first one.
    virtual void ApplyEnd() = 0;
    virtual void OnSkip() {}  // what still lay ahead and isn't a value
    virtual std::vector<MovedValue> Values() const = 0;
    virtual void Lose(const MovedValue& value) = 0;  // one of them

    std::function<void()> _end;

  private:
    void Update() override;
    void OnDisable() override { TellEnd(); }
    void OnDestroy() override { TellEnd(); }
    void TellEnd();
    template <class Test>
    void LoseIf(const Test& test);

    Inject<AdvTime> _time;
    Inject<PageNow> _page;
    std::vector<float> _now;  // while the end is shown
};

}  // namespace game
