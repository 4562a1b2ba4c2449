#include "game/menu/parts/CharacterIcon.h"

#include "engine/core/FieldText.h"
#include "game/master/MasterUtility.h"

namespace game {

Color CharacterIcon::UnitColor(const ClientMaster& tables, std::string_view unitId) {
    Color color = Theme::Get().FindColor("dusk");
    const auto unit = tables.AssetUnit.Get(unitId);
    if (unit && !unit->unit_color.empty()) ReadText(color, unit->unit_color);
    return color;
}

void CharacterIcon::Show(const CharacterCellData& artist, const std::string& unitId) {
    _data = artist;
    const auto assets = _tables->AssetCharacter.Get(artist.id);
    const auto row = _master->characters.GetById(artist.id);
    _picture->SetAddress(assets ? assets->icon_profile : "");
    _name->SetText(row ? _texts->GetText(row->name) : "");
    _ground->SetColor(UnitColor(*_tables, unitId));
    _statusPlate->SetActive(!artist.status.empty());
    _status->SetText(artist.status);
    _mark->Show(artist.isUnconfirmed, artist.hasBoost);
    if (Button* button = GetObject().Get<Button>()) button->SetInteractable(artist.isButtonActive);
}

}  // namespace game
