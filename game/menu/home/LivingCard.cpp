#include "game/menu/home/LivingCard.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Ui.h"
#include "game/characters/PlaceLight.h"
#include "game/characters/Wardrobe.h"

namespace game {

void LivingCard::Wake() {
    Ui::Current().Resized.Subscribe(this, [this] { ShowPlace(); });
}

void LivingCard::Show(const std::string& cardId, const std::string& picture) {
    const bool wantsModel = _graphics->IsHighQuality() && Wardrobe::OfCard(cardId).IsKnown();
    if (cardId == _cardId && wantsModel == _wantsModel) return;
    _cardId = cardId, _wantsModel = wantsModel;
    if (wantsModel) ShowModel(cardId, picture);
    else ShowPicture(picture);
}

void LivingCard::ShowPicture(const std::string& picture) {
    SetIsModel(false);
    _portrait->Show(picture);
    _portrait->Speak(_words);
}

// What was there before stays until all of her is loaded.
Task<> LivingCard::ShowModel(std::string cardId, std::string picture) {
    const Outfit outfit = Wardrobe::OfCard(cardId);
    constexpr float fade = 0.25f;  // seconds
    if (_isModel) TweenFade(_artist->View().GetObject(), 0, fade);
    const bool isThere = co_await _artist->Show(outfit.model, outfit.dress);
    if (_cardId != cardId || !_wantsModel) co_return;
    if (!isThere) {
        ShowPicture(picture);
        co_return;
    }
    SetIsModel(true);
    PlaceLight::Of(outfit.place).FallOn(_artist->View());
    TweenFade(_artist->View().GetObject(), 1, fade);
    _artist->React();
    _artist->Speak(_words);
}

void LivingCard::SetIsModel(bool isModel) {
    _isModel = isModel;
    _place = Wardrobe::OfCard(_cardId).place;
    _portrait->GetObject().SetActive(!isModel);
    _artist->GetObject().SetActive(isModel);
    ShowPlace();
}

void LivingCard::ShowPlace() {
    const Vec2 window = Ui::Current().WindowSize();
    const bool isWide = window.x > window.y;
    const std::string name = _isModel || isWide ? _place : "";
    const std::string place = name.empty() ? "" : "pictures/place/" + name + (isWide ? "/wide" : "");
    _behind->SetAddress(place.empty() ? "" : Join(place, "/far + ", place, "/middle"));
    _before->SetAddress(place.empty() || !_isModel ? "" : place + "/near");
}

void LivingCard::Speak(std::string_view words) {
    _words = words;
    if (_isModel) _artist->Speak(words);
    else _portrait->Speak(words);
}

void LivingCard::React() {
    if (_isModel) _artist->React();
}

}  // namespace game
