#include "game/story/stage/effects/AdvWipePatterns.h"

#include <numbers>

#include "engine/core/Chance.h"
#include "engine/core/Letters.h"
#include "game/ShaderPropertyIds.h"

namespace game {

void AdvWipeValues::Reset() {
    for (ShaderValue* value : {&progress, &secondProgress, &thirdProgress, &fourthProgress, &stepTrigger}) value->Set(0);
    for (ShaderValue* color : {&unitColor, &dotColor}) color->Set(Vec4(1));
}

void AdvWipeValues::GiveTo(Material& material) const {
    using Ids = ShaderPropertyIds;
    const std::pair<PropertyId, const ShaderValue*> all[] = {
        {Ids::Progress, &progress},         {Ids::SecondProgress, &secondProgress}, {Ids::ThirdProgress, &thirdProgress},
        {Ids::FourthProgress, &fourthProgress}, {Ids::StepTrigger, &stepTrigger},   {Ids::Offset, &offset},
        {Ids::Phase, &phase},               {Ids::UnitColor, &unitColor},           {Ids::DotColor, &dotColor}};
    for (const auto& [name, value] : all) material.Set(name, *value);
}

namespace {

Tween Run(const Tracked& owner, ShaderValue value, float from, float to, float seconds, Ease ease) {
    value.Set(from);
    return TweenTo<float>(&owner, from, to, seconds, [value](float now) mutable { value.Set(now); }).SetEase(ease);
}

class AdvWipePatternIris : public IAdvWipePattern {
  public:
    const char* MaterialName() const override { return "IRIS"; }
    void Setup(AdvWipeValues& values) override { values.progress.Set(1); }
    Tween WipeIn(const Tracked& owner, AdvWipeValues& values, float seconds) override {
        return Run(owner, values.progress, 1, 0, seconds, Ease::InOutQuint);
    }
    Tween WipeOut(const Tracked& owner, AdvWipeValues& values, float seconds) override {
        return Run(owner, values.progress, 0, 1, seconds, Ease::InOutQuint);
    }
};

class AdvWipePatternQuick : public AdvWipePatternIris {
  public:
    const char* MaterialName() const override { return "QUICK"; }
    Tween WipeOut(const Tracked& owner, AdvWipeValues& values, float seconds) override {
        values.stepTrigger.Set(1);  // it goes on in the direction in which it came
        return AdvWipePatternIris::WipeOut(owner, values, seconds);
    }
};

class AdvWipePatternTwotone : public IAdvWipePattern {
  public:
    explicit AdvWipePatternTwotone(std::string_view option) {
        const auto found = std::ranges::find(Directions, ToLower(option));
        _direction = found == Directions.end() ? 0 : int(found - Directions.begin());
    }

    const char* MaterialName() const override { return "TWOTONE"; }
    void Setup(AdvWipeValues& values) override {
        values.progress.Set(0);
        values.secondProgress.Set(0);
        values.thirdProgress.Set(float(_direction) * std::numbers::pi_v<float> / 4);
        values.fourthProgress.Set(_direction % 2 ? 0.1f : 0.0f);
    }
    Tween WipeIn(const Tracked& owner, AdvWipeValues& values, float seconds) override {
        std::uniform_real_distribution<float> share;
        values.offset.Set(share(Chance()));
        values.phase.Set(share(Chance()));
        values.stepTrigger.Set(1);
        _growth = 3 / std::max(seconds, 0.1f);
        return Run(owner, values.progress, 0, 1, seconds, Ease::OutQuad);
    }
    Tween WipeOut(const Tracked& owner, AdvWipeValues& values, float seconds) override {
        values.stepTrigger.Set(-1);
        return Run(owner, values.progress, 0, 1, seconds, Ease::OutQuad);
    }
    void Update(AdvWipeValues& values, float seconds) override {
        values.secondProgress.Set(values.secondProgress.Get().x + seconds * _growth);
    }

  private:
    int _direction;
    float _growth = 0;  // the dots drift as long as the screen is covered
};

class AdvWipePatternTime : public IAdvWipePattern {
  public:
    ~AdvWipePatternTime() override {
        for (Tween& lane : _lanes) lane.Kill();
    }
    const char* MaterialName() const override { return "TIME"; }
    void Setup(AdvWipeValues& values) override {
        for (ShaderValue* value : Lanes(values)) value->Set(0);
    }
    // The lanes take 1.5 s, whenever the wipe is said to be over; without a time they cover at once, too.
    Tween WipeIn(const Tracked& owner, AdvWipeValues& values, float seconds) override {
        constexpr std::array delays{0.0f, 0.2f, 0.35f, 0.5f};
        values.stepTrigger.Set(1);
        for (size_t i = 0; i < delays.size(); ++i)
            _lanes[i] = Run(owner, *Lanes(values)[i], 0, 1, 1, Ease::OutExpo).SetDelay(delays[i]);
        if (seconds <= 0)
            for (Tween& lane : _lanes) lane.Complete();
        return StartTween(&owner, seconds, {}, {});
    }
    Tween WipeOut(const Tracked& owner, AdvWipeValues& values, float seconds) override {
        for (Tween& lane : _lanes) lane.Complete();
        values.stepTrigger.Set(-1);
        return Run(owner, values.progress, 0, 1, seconds, Ease::InOutQuint);
    }

  private:
    static std::array<ShaderValue*, 4> Lanes(AdvWipeValues& values) {
        return {&values.progress, &values.secondProgress, &values.thirdProgress, &values.fourthProgress};
    }
    std::array<Tween, 4> _lanes;
};

template <class Pattern>
std::unique_ptr<IAdvWipePattern> Make(std::string_view option) {
    if constexpr (std::is_constructible_v<Pattern, std::string_view>) return std::make_unique<Pattern>(option);
    else return std::make_unique<Pattern>();
}

struct Kind {
    std::string_view name;
    std::unique_ptr<IAdvWipePattern> (*make)(std::string_view option);
};
constexpr Kind kinds[] = {{"Quick", Make<AdvWipePatternQuick>},
                          {"Iris", Make<AdvWipePatternIris>},
                          {"Twotone", Make<AdvWipePatternTwotone>},
                          {"Time", Make<AdvWipePatternTime>}};

}  // namespace

const std::vector<std::string> IAdvWipePattern::Directions{"u", "ul", "l", "dl", "d", "dr", "r", "ur"};

std::vector<std::string> IAdvWipePattern::Names() {
    std::vector<std::string> names;
    for (const Kind& kind : kinds) names.emplace_back(kind.name);
    return names;
}

std::unique_ptr<IAdvWipePattern> IAdvWipePattern::Create(std::string_view name, std::string_view option) {
    const Kind* kind = std::ranges::find(kinds, name, &Kind::name);
    return (kind == std::end(kinds) ? kinds : kind)->make(option);
}

}  // namespace game
