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
    _profile.SetCellData(ProfileRowData::Build(*artist, *_model));

    const auto units = _artist->UnitIds();
    for (size_t i = 0; i < _unitIcons.size(); ++i) {
        _unitIcons[i]->GetObject().SetActive(i < units.size());
        if (i < units.size()) _unitIcons[i]->Show(units[i]);
    }
}

}  // namespace game
