#include "game/menu/home/LivingCard.h"

#include "engine/core/Assets.h"
#include "engine/core/Workers.h"
#include "engine/data/Json.h"
#include "engine/motion/Tween.h"
#include "game/characters/Wardrobe.h"

namespace game {

namespace {

// How a place lights those who stand there.
struct Lamp {
    Vec3 sun{0.4f, 0.55f, 0.75f}, lit{1}, amb{1}, rim{0.35f, 0.3f, 0.35f};
    FIELDS(Lamp, (), sun, lit, amb, rim)
};

Color ColorOf(Vec3 light) {
    light = glm::clamp(light, Vec3(0), Vec3(1));
    return {light.r, light.g, light.b};
}

// A hint of the place's colour: faces stay bright.
Vec3 Tint(const Lamp& lamp) {
    const Vec3 light = glm::mix(lamp.lit, lamp.amb, 0.3f);
    constexpr float hint = 0.45f;
    return glm::mix(Vec3(1), light / std::max({light.r, light.g, light.b, 0.1f}), hint);
}

}  // namespace

bool LivingCard::Show(const std::string& cardId, const std::string& picture) {
    const bool isModel = _graphics->IsHighQuality() && Wardrobe::OfCard(cardId).IsKnown();
    if (cardId == _cardId && isModel == _isModel) return false;
    _cardId = cardId, _isModel = isModel;
    _portrait->GetObject().SetActive(!isModel);
    _place->SetActive(isModel);
    if (isModel) ShowModel(cardId, picture);
    else _portrait->Show(picture);
    return true;
}

Task<> LivingCard::ShowModel(std::string cardId, std::string picture) {
    const Outfit outfit = Wardrobe::OfCard(cardId);
    constexpr float fade = 0.25f;  // seconds
    TweenFade(_artist->View().GetObject(), 0, fade);
    const std::string place = "pictures/place/" + outfit.place;
    const auto lamp = co_await Workers::Compute([=] { return ReadAsset(place + "/light.json"); });
    const bool isThere = co_await _artist->Show(outfit.model, outfit.dress);
    if (_cardId != cardId || !_isModel) co_return;
    if (!isThere) {
        _portrait->GetObject().SetActive(true);
        _place->SetActive(false);
        _portrait->Show(picture);
        co_return;
    }
    ShowPlace(lamp ? place : "");
    LightFrom(lamp.value_or("{}"));
    _artist->SetFace("smile_01");
    TweenFade(_artist->View().GetObject(), 1, fade);
    _artist->React();
}

void LivingCard::ShowPlace(const std::string& place) {
    for (const auto& [layer, file] : {std::pair(_far, "/far"), {_middle, "/middle"}, {_near, "/near"}})
        layer->SetAddress(place.empty() ? "" : place + file);
}

void LivingCard::LightFrom(const std::string& text) {
    const auto lamp = ReadJson<Lamp>(text, "light.json");
    ModelView& view = _artist->View();
    view.sun = {lamp.sun.x, lamp.sun.y, -lamp.sun.z};
    view.light.tint = ColorOf(Tint(lamp));
    view.light.behind = ColorOf(lamp.rim);
    view.light.behindFrom = {1, 0.35f};
}

void LivingCard::Speak(std::string_view words) {
    if (_isModel) _artist->Speak(words);
    else _portrait->Speak(words);
}

void LivingCard::React() {
    if (_isModel) _artist->React();
}

}  // namespace game
