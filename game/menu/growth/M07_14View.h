// Asks before a card's level is raised.
#pragma once

#include "game/menu/growth/CardLevelUpModel.h"
#include "game/menu/growth/GrowthQuestionView.h"

namespace game {

class M07_14View : public GrowthQuestionView {
    void ShowChanges() override;
    std::vector<GainedObject> Costs() const override { return _model->Costs(); }
    Task<bool> SpendAsync() override { return _model->TrainAsync(); }
    SceneId Result() const override { return "M07_13"; }

    Ref<ChangeRow> _level, _power;
    FIELDS(M07_14View, (GrowthQuestionView), _level, _power)

    Inject<CardLevelUpModel> _model;
};

}  // namespace game
