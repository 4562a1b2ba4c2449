#include "game/menu/parts/ArtistProfileView.h"

namespace game {

Task<> ArtistProfileView::PlatformOnFocus(bool) {
    ShowArtist();
    return {};
}

void ArtistProfileView::ShowArtist() {
    const auto artist = _artist->Row();
    if (!artist) return;
    _figure->Show(artist->id);
    _textName->SetText(_model->GetText(artist->name));
    _textBackground->SetText(_model->GetText(artist->profile_background));
    // Rows stand beside each other, so all are as high as the longest text needs.
    std::vector<ProfileRowData> rows = ProfileRowData::Build(*artist, *_model);
    float height = 0;
    for (const ProfileRowData& row : rows)
        height = std::max(height, dynamic_cast<ProfileCell&>(_profile->Template(0)).HeightFor(row));
    for (ProfileRowData& row : rows) row.cellSize = height;
    _profile.SetCellData(std::move(rows));

    const auto units = _artist->UnitIds();
    for (size_t i = 0; i < _unitIcons.size(); ++i) {
        _unitIcons[i]->GetObject().SetActive(i < units.size());
        if (i < units.size()) _unitIcons[i]->Show(units[i]);
    }
}

}  // namespace game
