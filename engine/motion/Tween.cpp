#include "engine/motion/Tween.h"

#include <algorithm>
#include <numbers>

#include "engine/core/World.h"

namespace engine {

struct Tween::State {
    LifeRef owner;
    float duration = 0, delay = 0;
    int loops = 1;
    Loop loop = Loop::Restart;
    Clock clock = Clock::Game;
    Ease ease = Ease::OutQuad;
    std::function<void()> capture, onComplete;
    std::function<void(float)> apply;

    double elapsed = 0;
    bool started = false, over = false;
    Completion<> finished;

    float Whole() const { return loops < 0 ? 1e30f : duration * loops; }

    // Shows the state at a time after the delay.
    void Show(double time) {
        if (!std::exchange(started, true) && capture) capture();
        int round = duration > 0 ? int(time / duration) : loops;
        float within = duration > 0 ? float(time - double(round) * duration) : duration;
        if (loops >= 0 && round >= loops) round = loops - 1, within = duration;
        if (loop == Loop::Yoyo && round % 2 == 1) within = duration - within;
        if (apply) apply(Eased(ease, duration > 0 ? within / duration : 1));
    }

    void Advance(float seconds) {
        elapsed += seconds;
        if (elapsed < delay) return;
        const double now = std::min<double>(elapsed - delay, Whole());
        Show(now);
        if (now >= Whole()) End(true);
    }

    void End(bool withCallback) {
        if (std::exchange(over, true)) return;
        if (withCallback && onComplete) onComplete();
        finished.SetResult();
    }
};

namespace {

// Moves all tweens once a frame, in the order in which they began.
class TweenRunner : public Tracked {
  public:
    static TweenRunner& Current() {
        Container& services = World::Current().services;
        if (TweenRunner* runner = services.TryGet<TweenRunner>()) return *runner;
        auto runner = std::make_shared<TweenRunner>();
        services.BindInstance(runner);
        World::Current().At(Phase::Motion, runner.get(), [runner = runner.get()] { runner->Step(); });
        return *runner;
    }

    void Add(std::shared_ptr<Tween::State> tween) { _tweens.push_back(std::move(tween)); }

  private:
    void Step() {
        const Time& time = World::Current().time;
        for (size_t i = 0, count = _tweens.size(); i < count; ++i) {
            const std::shared_ptr<Tween::State> tween = _tweens[i];
            if (tween->owner.IsSet() && !tween->owner.IsAlive()) tween->End(false);
            if (tween->over) continue;
            try {
                tween->Advance(time.Delta(tween->clock));
            } catch (...) {
                ReportFailure("a tween", std::current_exception());
                tween->End(false);
            }
        }
        std::erase_if(_tweens, [](auto& tween) { return tween->over; });
    }

    std::vector<std::shared_ptr<Tween::State>> _tweens;
};

}  // namespace

Tween StartTween(const Tracked* owner, float seconds, std::function<void()> capture, std::function<void(float)> apply) {
    auto state = std::make_shared<Tween::State>();
    state->owner = LifeRef(owner);
    state->duration = seconds;
    state->capture = std::move(capture);
    state->apply = std::move(apply);
    TweenRunner::Current().Add(state);
    return Tween(std::move(state));
}

// ---- The handle

Tween& Tween::SetEase(Ease ease) {
    if (_state) _state->ease = ease;
    return *this;
}
Tween& Tween::SetDelay(float seconds) {
    if (_state) _state->delay = seconds;
    return *this;
}
Tween& Tween::SetLoops(int count, Loop loop) {
    if (_state) _state->loops = count, _state->loop = loop;
    return *this;
}
Tween& Tween::SetClock(Clock clock) {
    if (_state) _state->clock = clock;
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> call) {
    if (_state) _state->onComplete = std::move(call);
    return *this;
}

void Tween::Kill() {
    if (_state) _state->End(false);
}
void Tween::Complete(bool withCallbacks) {
    if (!_state || _state->over || _state->loops < 0) return;
    _state->Show(_state->Whole());
    _state->End(withCallbacks);
}

bool Tween::IsActive() const { return _state && !_state->over; }
Task<> Tween::Finished() const {
    if (!_state || _state->over) co_return;
    const Completion<> finished = _state->finished;
    co_await finished;
}

// ---- What is moved most

Tween TweenMove(Object& object, Vec2 end, float seconds) {
    Transform& place = object.transform;
    if (place.IsRect())
        return TweenTo<Vec2>(
            &object, [&place] { return place.AnchoredPosition(); }, end, seconds,
            [&place](Vec2 now) { place.SetAnchoredPosition(now); });
    return TweenTo<Vec2>(
        &object, [&place] { return Vec2(place.LocalPosition()); }, end, seconds,
        [&place](Vec2 now) { place.SetLocalPosition(Vec3(now, place.LocalPosition().z)); });
}

Tween TweenScale(Object& object, Vec2 end, float seconds) {
    Transform& place = object.transform;
    return TweenTo<Vec2>(
        &object, [&place] { return Vec2(place.LocalScale()); }, end, seconds,
        [&place](Vec2 now) { place.SetLocalScale(Vec3(now, 1)); });
}
Tween TweenScale(Object& object, float end, float seconds) { return TweenScale(object, Vec2(end), seconds); }

Tween TweenAngle(Object& object, float degrees, float seconds) {
    Transform& place = object.transform;
    return TweenTo<float>(
        &object, [&place] { return place.Angle(); }, degrees, seconds, [&place](float now) { place.SetAngle(now); });
}

Tween TweenSize(Object& object, Vec2 end, float seconds) {
    Transform& place = object.transform;
    return TweenTo<Vec2>(
        &object, [&place] { return place.SizeDelta(); }, end, seconds, [&place](Vec2 now) { place.SetSizeDelta(now); });
}

Tween TweenFade(Object& object, float alpha, float seconds) {
    Fadeable* target = object.Get<Fadeable>();
    if (!target) return {};
    return TweenTo<float>(
        &object, [target] { return target->Alpha(); }, alpha, seconds, [target](float now) { target->SetAlpha(now); });
}

Tween TweenColor(Object& object, Color end, float seconds) {
    Tintable* target = object.Get<Tintable>();
    if (!target) return {};
    const Vec4 to(end.r, end.g, end.b, end.a);
    return TweenTo<Vec4>(
        &object,
        [target] {
            const Color now = target->GetColor();
            return Vec4(now.r, now.g, now.b, now.a);
        },
        to, seconds,
        [target](Vec4 now) {
            target->SetColor({now.r, now.g, now.b, now.a});
        });
}

Tween TweenShake(Object& object, Vec2 strength, float seconds, int swings) {
    Transform& place = object.transform;
    auto rest = std::make_shared<Vec3>();
    return StartTween(
               &object, seconds, [&place, rest] { *rest = place.LocalPosition(); },
               [&place, rest, strength, swings](float share) {
                   const float turn = share * float(swings) * std::numbers::pi_v<float>;
                   const Vec2 swing = strength * Vec2(std::sin(turn), std::sin(turn * 1.3f)) * (1 - share);
                   place.SetLocalPosition(*rest + Vec3(share < 1 ? swing : Vec2(0), 0));
               })
        .SetEase(Ease::Linear);
}

}  // namespace engine
