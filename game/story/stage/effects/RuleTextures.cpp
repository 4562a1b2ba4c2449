#include "game/story/stage/effects/RuleTextures.h"

#include <glm/gtc/noise.hpp>

#include "game/AppLog.h"

namespace game {

namespace {

float Clouds(Vec2 at) {
    const Vec2 place = at * Vec2(3, 5);
    return 0.5f + 0.5f * glm::perlin(place) + 0.25f * glm::perlin(place * 2.3f) + 0.12f * glm::perlin(place * 5.1f);
}

struct Rule {
    std::string_view name;
    float (*grey)(Vec2 at);  // 0 0 is the lower left corner
};
constexpr Rule rules[] = {
    {"clouds", Clouds},
    {"iris", [](Vec2 at) { return 1 - glm::length(at * 2.0f - 1.0f) / std::sqrt(2.0f); }},
    {"curtain", [](Vec2 at) { return std::abs(at.x * 2 - 1); }},
    {"page", [](Vec2 at) { return 0.5f * (1 - at.x + at.y) + 0.04f * glm::perlin(at * 5.0f); }},
    {"sweep", [](Vec2 at) { return at.x; }},
    {"blinds", [](Vec2 at) { return 0.4f * (1 - at.y) + 0.6f * glm::fract((1 - at.y) * 12); }},
    {"rain",
     [](Vec2 at) {
         const float streak = glm::perlin(Vec2(at.x * 40, 0.5f)) + 0.5f * glm::perlin(Vec2(at.x * 90, 3.5f));
         return 0.7f * (1 - at.y) + 0.15f + 0.3f * streak;
     }},
};

// A picture that goes by a mask loses as much of itself in each moment.
TexturePtr Draw(const Rule& rule) {
    constexpr int size = 256, count = size * size;
    std::vector<std::pair<float, int>> places;
    for (int i = 0; i < count; ++i)
        places.emplace_back(rule.grey((Vec2(i % size, i / size) + 0.5f) / float(size)), i);
    std::ranges::sort(places);
    std::vector<uint8_t> greys(count);
    for (int i = 0; i < count; ++i) greys[size_t(places[size_t(i)].second)] = uint8_t(i * 256 / count);
    auto mask = std::make_shared<ByteTexture>(size, size);
    mask->Write(0, 0, size, size, greys.data());
    return mask;
}

}  // namespace

bool IsRuleTexture(std::string_view name) { return std::ranges::find(rules, name, &Rule::name) != std::end(rules); }

TexturePtr FindRuleTexture(const std::string& name) {
    static auto& drawn = *new std::map<std::string, TexturePtr>;
    TexturePtr& mask = drawn[name];
    if (mask) return mask;
    const auto found = std::ranges::find(rules, name, &Rule::name);
    const bool isKnown = found != std::end(rules);
    if (!isKnown) AppLog::Error("Not Found Rule Texture [ ", name, " ]");
    return mask = Draw(isKnown ? *found : rules[0]);
}

}  // namespace game
