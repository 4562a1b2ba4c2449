#include "game/menu/home/LivingCard.h"

#include "engine/motion/Tween.h"
#include "game/characters/PlaceLight.h"
#include "game/characters/Wardrobe.h"

namespace game {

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
    const PlaceLight light = co_await PlaceLight::Of(outfit.place);
    const bool isThere = co_await _artist->Show(outfit.model, outfit.dress);
    if (_cardId != cardId || !_isModel) co_return;
    if (!isThere) {
        _portrait->GetObject().SetActive(true);
        _place->SetActive(false);
        _portrait->Show(picture);
        co_return;
    }
    ShowPlace(outfit.place.empty() ? "" : "pictures/place/" + outfit.place);
    light.FallOn(_artist->View());
    _artist->SetFace("smile_01");
    TweenFade(_artist->View().GetObject(), 1, fade);
    _artist->React();
}

void LivingCard::ShowPlace(const std::string& place) {
    for (const auto& [layer, file] : {std::pair(_far, "/far"), {_middle, "/middle"}, {_near, "/near"}})
        layer->SetAddress(place.empty() ? "" : place + file);
}

void LivingCard::Speak(std::string_view words) {
    if (_isModel) _artist->Speak(words);
    else _portrait->Speak(words);
}

void LivingCard::React() {
    if (_isModel) _artist->React();
}

}  // namespace game
