#include "game/menu/live/M03_10View.h"

namespace game {

Task<> M03_10View::Start() {
    _count->Changed.Subscribe(this, [this](int count) { ApplyCount(count); });
    return SceneView::Start();
}

Task<> M03_10View::PlatformOnFocus(bool) {
    constexpr int mostShown = 999;
    _ownedTickets->SetText(_model->GetText("UI_TEXT_M03_05_29", TextArguments{_model->GetMasterUtility().FormatCountInt(
                                                                    _model->GetOwnedTicketCount(), mostShown)}));
    _model->Refresh();
    ApplyCount(_model->Count());
    return {};
}

void M03_10View::ApplyCount(int count) {
    _model->SetCount(count);
    _count->Show(_model->Count(), _model->GetMinCount(), _model->GetMaxCount());
    _rewards->SetText(*Format("x{0}", _model->RewardRate()));
    const auto points = _model->EventPointRate();
    _eventPointsRow->SetActive(points.has_value());
    _eventPoints->SetText(*Format("x{0:0.##}", points.value_or(1)));
}

}  // namespace game
