#include "game/characters/PlaceLight.h"

#include "engine/core/Assets.h"
#include "engine/data/Json.h"

namespace game {

namespace {

Color ColorOf(Vec3 light) {
    light = glm::clamp(light, Vec3(0), Vec3(1));
    return {light.r, light.g, light.b};
}

}  // namespace

// A hundred letters: who comes to the place stands in its light at once.
PlaceLight PlaceLight::Of(const std::string& place) {
    const std::string file = "pictures/place/" + place + "/light.json";
    return ReadJson<PlaceLight>(ReadAsset(file).value_or("{}"), file);
}

void PlaceLight::FallOn(ModelView& view) const {
    view.sun = {sun.x, sun.y, -sun.z};
    // A hint of the place's colour: faces stay bright.
    const Vec3 light = glm::mix(lit, amb, 0.3f);
    constexpr float hint = 0.45f;
    view.light.tint = ColorOf(glm::mix(Vec3(1), light / std::max({light.r, light.g, light.b, 0.1f}), hint));
    view.light.behind = ColorOf(rim);
    view.light.behindFrom = {1, 0.35f};
}

PlaceLight PlaceLight::Towards(const PlaceLight& other, float share) const {
    PlaceLight between;
    between.sun = glm::mix(sun, other.sun, share);
    between.lit = glm::mix(lit, other.lit, share);
    between.amb = glm::mix(amb, other.amb, share);
    between.rim = glm::mix(rim, other.rim, share);
    return between;
}

}  // namespace game
