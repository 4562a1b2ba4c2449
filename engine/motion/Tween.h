// Values that move to where they should be.
//
//   TweenMove(*panel, {0, 40}, 0.25f).SetEase(Ease::OutBack);
//   TweenTo<float>(this, volume, 0.f, 0.5f, [this](float now) { source.SetVolume(now); });
//   co_await TweenFade(*group, 0, 0.2f).Finished();
//
// A tween starts from the value it finds when its delay is over, runs whether its object is active or not,
// and ends with its owner. The default ease is OutQuad.
#pragma once

#include <functional>
#include <memory>

#include "engine/core/Object.h"
#include "engine/core/Task.h"
#include "engine/motion/Ease.h"

namespace engine {

// Something with an alpha that a fade can change: a group of widgets, a picture, a text.
class Fadeable {
  public:
    virtual ~Fadeable() = default;
    virtual float Alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
};

// The same for its colour.
class Tintable {
  public:
    virtual ~Tintable() = default;
    virtual Color GetColor() const = 0;
    virtual void SetColor(Color color) = 0;
};

enum class Loop { Restart, Yoyo };

// A handle to a running movement. Copies mean the same one; an empty handle does nothing.
class Tween {
  public:
    struct State;

    Tween() = default;
    explicit Tween(std::shared_ptr<State> state) : _state(std::move(state)) {}

    Tween& SetEase(Ease ease);
    Tween& SetDelay(float seconds);
    // -1 repeats for ever.
    Tween& SetLoops(int count, Loop loop = Loop::Restart);
    Tween& SetClock(Clock clock);
    Tween& OnComplete(std::function<void()> call);

    void Kill();                               // stops where it is; OnComplete isn't called
    void Complete(bool withCallbacks = true);  // jumps to the end

    bool IsActive() const;  // neither killed nor over
    // When the tween is over or killed.
    Task<> Finished() const;

  private:
    std::shared_ptr<State> _state;
};

// The general form: `capture` notes where it starts, `apply` shows a share of the way. The helpers below do
// the arithmetic.
Tween StartTween(const Tracked* owner, float seconds, std::function<void()> capture,
                 std::function<void(float share)> apply);

template <class T>
Tween TweenTo(const Tracked* owner, std::function<T()> read, T end, float seconds, std::function<void(T)> write) {
    auto start = std::make_shared<T>();
    return StartTween(
        owner, seconds, [start, read = std::move(read)] { *start = read(); },
        [start, end, write = std::move(write)](float share) { write(*start + (end - *start) * share); });
}
template <class T>
Tween TweenTo(const Tracked* owner, T start, T end, float seconds, std::function<void(T)> write) {
    return TweenTo<T>(
        owner, [start] { return start; }, end, seconds, std::move(write));
}

// Rectangles move by their anchored position, others by their local one.
Tween TweenMove(Object& object, Vec2 end, float seconds);
Tween TweenScale(Object& object, Vec2 end, float seconds);
Tween TweenScale(Object& object, float end, float seconds);
Tween TweenAngle(Object& object, float degrees, float seconds);
Tween TweenSize(Object& object, Vec2 end, float seconds);
// The object's group, or else its graphic; nothing to fade gives an empty tween.
Tween TweenFade(Object& object, float alpha, float seconds);
Tween TweenColor(Object& object, Color end, float seconds);
// Swings about its place with falling strength.
Tween TweenShake(Object& object, Vec2 strength, float seconds, int swings = 10);

}  // namespace engine
