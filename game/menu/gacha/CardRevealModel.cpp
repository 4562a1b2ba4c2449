#include "game/menu/gacha/CardRevealModel.h"

#include <ranges>

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardRevealModel>(); });

void CardRevealModel::Load() {
    _index = 0;
    _cards.clear();
    for (const GainedObject& object : _player->GainedObjects) {
        const auto row = _master->cards.GetById(object.id);
        if (!row) continue;
        RevealCard card{.id = row->id,
                        .isRare = GameUtility::GetRarityAt(row->rarity) == Rarity::SR,
                        .isNew = object.type == ConstantList::OBJECT_CARD};
        if (const auto assets = _clientMaster->AssetCard.Get(row->id)) card.picture = assets->icon_l;
        if (const auto unit = _clientMaster->AssetUnit.Get(row->unit_id)) {
            card.unitPicture = unit->icon_m;
            card.unitSound = unit->logo_se_cue_name;
        }
        if (const auto artist = _master->characters.GetById(row->character_id)) card.artist = GetText(artist->name);
        card.line = GetText(row->line_of_gacha);
        card.voice = row->unlock_voice_id;
        _cards.push_back(std::move(card));
    }
}

void CardRevealModel::NextNew() {
    do ++_index;
    while (HasCard() && !Card().isNew);
}

bool CardRevealModel::HasNewAhead() const {
    return std::ranges::any_of(_cards | std::views::drop(_index + 1), &RevealCard::isNew);
}

}  // namespace game
