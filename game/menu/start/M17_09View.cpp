#include "game/menu/start/M17_09View.h"

#include "game/sound/SoundController.h"

namespace game {

Task<> M17_09View::PlatformOnFocus(bool isLoad) {
    constexpr int step = 700;
    if (isLoad) {
        if (!co_await _model->ReachStepAsync(step)) co_return;
        _units.SetCellData(_model->BuildUnitGroups(), false);
        _logos.SetCellData(_model->BuildUnitTabs(), false);
    }
    _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1);
}

void M17_09View::PlatformOnAnimInCompleted() {
    if (std::exchange(_isGuideDue, false)) _guides->ShowTutorialPages("T17_09_01");
}

void M17_09View::OnClickCharacter(const CharacterCellData& artist) {
    _artist->Choose(artist.id);
    _model->NavigateAsync("M17_10");
}

void M17_09View::OnClickUnit(const CharacterUnitTabData& unit) {
    _units.JumpTo([&](const CharacterUnitGroupData& group) { return group.unitId == unit.id; }, {.seconds = 0.1f});
}

}  // namespace game
