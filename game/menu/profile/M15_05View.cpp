#include "game/menu/profile/M15_05View.h"

#include "game/menu/parts/RewardDetails.h"

namespace game {

Task<> M15_05View::PlatformOnFocus(bool) {
    const std::string& titleId = _shared->Of<ChosenReward>().id;
    const auto title = _model->GetMasterSubSystem().titles.GetById(titleId);
    _titleIcon->Show(titleId);
    _textDescription->SetText(title ? _model->GetText(title->description) : "");
    _textObtaining->SetText(title ? _model->GetText(title->way_of_getting) : "");
    return {};
}

}  // namespace game
