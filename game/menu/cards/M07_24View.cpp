#include "game/menu/cards/M07_24View.h"

namespace game {

Task<> M07_24View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};  // what the player has begun to choose stays
    AddOptions();
    for (const auto& [kind, group] : Groups()) group->SetOff(_model->GetStateBelow().GetFilterValues(kind));
    return {};
}

void M07_24View::AddOptions() {
    const MasterSubSystem& master = _model->GetMasterSubSystem();
    const auto add = [](ToggleGroup& group, const std::string& option, const std::string& text) -> Toggle& {
        Toggle& toggle = group.Add(option);
        for (Text* label : toggle.GetObject().GetInChildren<Text>(true)) label->SetText(text);
        return toggle;
    };
    for (const auto& [kind, group] : Groups()) group->Clear();

    std::set<int> pictures;  // types may share one
    for (const auto& type : master.cardTypes.GetAll()) {
        if (!pictures.insert(type->image_no).second) continue;
        Toggle& toggle = _types->Add(std::to_string(type->image_no));
        for (Picture* picture : toggle.GetObject().GetInChildren<Picture>(true))
            picture->SetAddress("pictures/type/" + type->type);
    }
    for (const char* rarity : {"UI_TEXT_SR", "UI_TEXT_R"})
        add(*_rarities, _model->GetText(rarity), _model->GetText(rarity));
    for (const auto& unit : master.units.GetAll())
        if (!master.characterUnits.GetByUnitId(unit->id).empty()) add(*_units, unit->id, _model->GetText(unit->name));
}

std::vector<std::pair<CardFilterKind, ToggleGroup*>> M07_24View::Groups() const {
    return {{CardFilterKind::Type, _types.Get()},
            {CardFilterKind::Rarity, _rarities.Get()},
            {CardFilterKind::Unit, _units.Get()}};
}

void M07_24View::OnClickReset() {
    for (const auto& [kind, group] : Groups()) group->SetOff({});
}

void M07_24View::OnClickOK() {
    for (const auto& [kind, group] : Groups()) _model->GetStateBelow().GetFilterValues(kind) = group->Off();
    _model->BackAsync();
}

}  // namespace game
