// Items that raise a card's level.
#pragma once

#include "game/menu/growth/CardLevelUpModel.h"
#include "game/menu/growth/TrainingView.h"

namespace game {

class M07_03View : public TrainingView {
    TrainingModel& Model() override { return *_model; }
    SceneId Confirmation() const override { return "M07_14"; }
    void ShowOutcome() override { _power->Show(_model->GetPower(), _model->GetPowerAfter()); }

    Ref<ChangeRow> _power;
    FIELDS(M07_03View, (TrainingView), _power)

    Inject<CardLevelUpModel> _model;
};

}  // namespace game
