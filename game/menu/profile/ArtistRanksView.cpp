#include "game/menu/profile/ArtistRanksView.h"

namespace game {

Task<> ArtistRanksView::PlatformOnFocus(bool isLoad) {
    if (isLoad) _units.SetCellData(_model->BuildUnitGroups(_ofOther));
    return {};
}

void ArtistRanksView::OnClickReturn() {
    if (_ofOther) _model->BackAsync();
    else _model->NavigateAsync("M02_01", false);
}

}  // namespace game
