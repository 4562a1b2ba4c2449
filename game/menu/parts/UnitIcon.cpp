#include "game/menu/parts/UnitIcon.h"

namespace game {

void UnitIcon::Show(std::string_view unitId) {
    static constexpr std::string AssetUnitParam::*pictures[] = {
        &AssetUnitParam::icon_s,         &AssetUnitParam::icon_s_ol, &AssetUnitParam::icon_s_left,
        &AssetUnitParam::icon_s_ol_left, &AssetUnitParam::icon_m,    &AssetUnitParam::icon_bg};
    const auto unit = _tables->AssetUnit.Get(unitId);
    Get<Picture>()->SetAddress(unit ? (*unit).*pictures[size_t(_imageType)] : "");
}

}  // namespace game
