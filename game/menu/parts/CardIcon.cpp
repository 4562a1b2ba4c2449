#include "game/menu/parts/CardIcon.h"

#include "engine/scene/Theme.h"

namespace game {

// One that no view has filled is as its scene file says.
void CardIcon::Wake() {
    if (_id.empty() && _status) LeaveFoot(!_status->GetText().empty());
}

void CardIcon::LeaveFoot(bool isLeft) {
    if (!_upper) return;
    _upper->transform.SetOffsets({0, isLeft ? _foot : 0}, {0, 0});
    _shade->SetActive(isLeft);
}

void CardIcon::Show(const std::string& cardId, int rank, const std::string& status) {
    const auto card = _master->cards.GetById(cardId);
    _id = card ? cardId : "";
    GetObject().SetActive(bool(card));
    if (!card) return;
    const auto assets = _tables->AssetCard.Get(cardId);
    if (_picture) _picture->SetAddress(!assets ? "" : _kind == CardPicture::Small ? assets->icon_s : assets->icon_l);
    if (_picture && assets && _kind == CardPicture::Large) _picture->SetMiddle(assets->face);
    _type->SetAddress(_master->cardTypes.PictureOf(card->type));

    const std::string rarity = GameUtility::GetRarityAt(card->rarity) == Rarity::SR ? "SR" : "R";
    const Color color = Theme::Get().FindColor("rarity-" + rarity);
    if (_frame) {
        _frame->SetColor(color);
        _frame->SetLower(Theme::Get().FindColor("rarity-" + rarity + "-low"));
    }
    if (_rarity) {
        _rarity->SetColor(color);
        _rarity->SetText(rarity);
    }
    constexpr float ofStars = 0.25f;
    _rank->SetAmount(float(rank) * ofStars);
    if (_status) _status->SetText(status);
    LeaveFoot(!status.empty());
    if (!_autograph) return;
    constexpr int signedFrom = 4;
    const auto artist = rank >= signedFrom ? _tables->AssetCharacter.Get(card->character_id) : nullptr;
    _autograph->SetAddress(!artist ? "" : _kind == CardPicture::Small ? artist->autograph_s : artist->autograph_m);
}

}  // namespace game
