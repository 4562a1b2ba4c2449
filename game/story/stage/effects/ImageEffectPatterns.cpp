#include "game/story/stage/effects/ImageEffectPatterns.h"

#include "game/AppLog.h"
#include "game/story/stage/effects/ImageEffects.h"

namespace game {

namespace {

struct Pattern {
    std::string_view name;
    ImageEffectBase* (*find)(const Object& camera);
    ImageEffectBase& (*add)(Object& camera);
};

template <class Effect>
Pattern Make(std::string_view name) {
    // Clips move the values of effects by the names of their classes.
    Component::RegisterClass<Effect>(ClassNameOf(static_cast<const Effect*>(nullptr)));
    return {name, [](const Object& camera) -> ImageEffectBase* { return camera.Get<Effect>(); },
            [](Object& camera) -> ImageEffectBase& { return camera.Add<Effect>(); }};
}

const std::array patterns{
    Make<ColorFade>("ColorFade"), Make<Bloom>("Bloom"),           Make<Blur>("Blur"),
    Make<Mosaic>("Mosaic"),       Make<Grayscale>("GrayScale"),   Make<MotionBlur>("MotionBlur"),
    Make<SepiaTone>("Sepia"),     Make<ScreenOverlay>("ScreenOverlay"), Make<NegaPosi>("NegaPosi"),
    Make<FishEye>("FishEye"),     Make<Twirl>("Twirl"),           Make<Vortex>("Vortex"),
    Make<RuleFade>("RuleFade")};

}  // namespace

std::vector<std::string> ImageEffectPatterns::Names() {
    std::vector<std::string> names;
    for (const Pattern& pattern : patterns) names.emplace_back(pattern.name);
    return names;
}

ImageEffectBase* ImageEffectPatterns::GetOrAddEffect(std::string_view pattern, Object& camera, bool& wasEnabled) {
    wasEnabled = false;
    const auto found = std::ranges::find(patterns, pattern, &Pattern::name);
    if (found == patterns.end()) {
        AppLog::Error(pattern, " is not find in Image effect patterns");
        return nullptr;
    }
    ImageEffectBase* effect = found->find(camera);
    if (effect) wasEnabled = effect->IsEnabled();
    return effect ? effect : &found->add(camera);
}

std::string_view ImageEffectPatterns::GetTypeName(const ImageEffectBase& effect) {
    for (const Pattern& pattern : patterns)
        if (pattern.find(effect.GetObject()) == &effect) return pattern.name;
    return "";
}

}  // namespace game
