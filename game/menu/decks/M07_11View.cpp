#include "game/menu/decks/M07_11View.h"

#include "engine/ui/BusyButton.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

namespace game {

namespace {

constexpr const char* any = "any";  // the option that each of the two groups has in its scene

std::string ChoiceOf(const ToggleGroup& group) { return group.choice.Get() == any ? "" : group.choice.Get(); }

}  // namespace

Task<> M07_11View::PlatformOnFocus(bool isLoad) {
    if (isLoad) ShowOptions();
    return {};
}

void M07_11View::ShowOptions() {
    _types->Clear();
    for (const std::string& type : _model->GetTypes())
        _types->Add(type).GetObject().GetInChildren<Picture>(true).front()->SetAddress("pictures/type/" + type);
    _units->Clear();
    for (const std::string& unit : _model->GetUnits())
        _units->Add(unit).GetObject().GetInChildren<Text>(true).front()->SetText(
            _model->GetMasterUtility().GetUnitName(unit));
    _types->Choose(any);
    _units->Choose(any);
    _toggleFixedLeader->SetOn(false);
    _toggleFixedLeader->SetInteractable(_model->HasLeader());
    _toggleEventBonus->SetOn(false);
    _toggleEventBonus->SetInteractable(_model->IsRankingEventRunning());
}

Task<> M07_11View::OnClickOK() {
    const BusyButton busy(*_buttonOK);
    co_await _model->FormAsync(_toggleFixedLeader->IsOn(), _toggleEventBonus->IsOn(), ChoiceOf(*_units),
                               ChoiceOf(*_types));
    _model->BackAsync();
}

}  // namespace game
