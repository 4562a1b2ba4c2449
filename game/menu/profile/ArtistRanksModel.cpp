#include "game/menu/profile/ArtistRanksModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ArtistRanksModel>(); });

std::vector<CharacterUnitGroupData> ArtistRanksModel::BuildUnitGroups(bool ofOther) const {
    return _artists->BuildUnitGroups([this, ofOther](const std::string& id) -> std::optional<CharacterCellData> {
        const auto artist = ofOther ? _friends->FindFriendCharacter(id) : _player->FindCharacter(id);
        if (!artist) return std::nullopt;
        const std::string rank = GetText("UI_TEXT_ARTIST_RANK", TextArguments{artist->rank});
        return CharacterCellData{.id = id, .status = rank, .isButtonActive = false};
    });
}

}  // namespace game
