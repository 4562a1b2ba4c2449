#include "game/menu/parts/ArtistFigure.h"

#include "game/menu/parts/CharacterIcon.h"

namespace game {

void ArtistFigure::Show(const std::string& artistId) {
    const auto assets = _tables->AssetCharacter.Get(artistId);
    _portrait->Show(assets ? assets->icon_profile : "");
    const auto units = _master->characterUnits.GetByCharacterId(artistId);
    const Color color = CharacterIcon::UnitColor(*_tables, units.empty() ? "" : units.front()->unit_id);
    for (const auto& light : _lights) light->SetColor(color.WithAlpha(0.6f));
}

}  // namespace game
