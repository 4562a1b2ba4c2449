#include "game/menu/start/M17_10View.h"

namespace game {

Task<> M17_10View::PlatformOnFocus(bool) {
    Refresh();
    return {};
}

void M17_10View::Refresh() {
    const auto artist = _model->Character();
    if (!artist) return;
    const ClientMaster& tables = _model->GetClientMaster();
    const auto assets = tables.AssetCharacter.Get(artist->id);
    _portrait->Show(assets ? assets->icon_profile : "");
    _textName->SetText(_model->GetText(artist->name));
    _textBackground->SetText(_model->GetText(artist->profile_background));
    _profile.SetCellData(ProfileRowData::Build(*artist, *_model));

    const auto units = _model->UnitIds();
    for (const auto& light : _lights)
        light->SetColor(CharacterIcon::UnitColor(tables, units.empty() ? "" : units.front()).WithAlpha(0.6f));
    for (size_t i = 0; i < _unitIcons.size(); ++i) {
        const auto unit = i < units.size() ? tables.AssetUnit.Get(units[i]) : nullptr;
        _unitIcons[i]->GetObject().SetActive(unit != nullptr);
        if (unit) _unitIcons[i]->SetAddress(unit->icon_s);
    }
    _cardIcon->Show(_model->TutorialCardId(), 0);
    const auto card = _model->GetMasterSubSystem().cards.GetById(_model->TutorialCardId());
    _textCard->SetText(card ? _model->GetText(card->name) : "");
    _model->PlayUnitBgm();
}

Task<> M17_10View::OnClickOK() {
    _buttonOK->SetBusy(true);
    const ScopeGuard free([button = _buttonOK] {
        if (button) button->SetBusy(false);
    });
    if (co_await _model->ChooseAsync()) co_await _model->GoHomeWithCardAsync();
}

}  // namespace game
