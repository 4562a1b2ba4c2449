#include "game/menu/artists/M08_01View.h"

namespace game {

Task<> M08_01View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) co_return;
    co_await _model->LoadBadgesAsync();  // without an answer the ones known before have to do
    _units.SetCellData(_model->BuildUnitGroups(), false);
    _logos.SetCellData(_model->BuildUnitTabs(), false);
}

void M08_01View::OnClickCharacter(const CharacterCellData& artist) {
    _artist->Choose(artist.id);
    _model->NavigateAsync("M08_02", false);
}

void M08_01View::OnClickUnit(const CharacterUnitTabData& unit) {
    _units.JumpTo([&](const CharacterUnitGroupData& group) { return group.unitId == unit.id; }, {.seconds = 0.25f});
}

}  // namespace game
