#include "game/menu/artists/ArtistListModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ArtistListModel>(); });

bool ArtistListModel::HasNews(const std::string& artistId) const {
    const auto isOfArtist = [&](const CharacterBadge& badge) { return badge.id == artistId && badge.count > 0; };
    return std::ranges::any_of(_badges->CharacterBadges, isOfArtist);
}

std::vector<CharacterUnitGroupData> ArtistListModel::BuildUnitGroups() const {
    return _artists->BuildUnitGroups([this](const std::string& id) -> std::optional<CharacterCellData> {
        const auto artist = _player->FindCharacter(id);
        if (!artist) return std::nullopt;
        return CharacterCellData{.id = id,
                                 .status = GetText("UI_TEXT_ARTIST_RANK", TextArguments{artist->rank}),
                                 .isUnconfirmed = HasNews(id),
                                 .hasBoost = _boosts->IsOn(id)};
    });
}

std::vector<CharacterUnitTabData> ArtistListModel::BuildUnitTabs() const {
    return _artists->BuildUnitTabs([this](int index, const CharacterListBuilder::UnitRows& unit) {
        const auto hasNews = [this](const auto& row) { return HasNews(row->character_id); };
        const auto hasBoost = [this](const auto& row) { return _boosts->IsOn(row->character_id); };
        return CharacterUnitTabData{.id = unit.front()->unit_id,
                                    .isUnconfirmed = std::ranges::any_of(unit, hasNews),
                                    .hasBoost = std::ranges::any_of(unit, hasBoost),
                                    .index = index};
    });
}

}  // namespace game
