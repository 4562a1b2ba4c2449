// Asks before a skill's level is raised.
#pragma once

#include "game/menu/growth/GrowthQuestionView.h"
#include "game/menu/growth/SkillLevelUpModel.h"

namespace game {

class M07_16View : public GrowthQuestionView {
    void ShowChanges() override;
    std::vector<GainedObject> Costs() const override { return _model->Costs(); }
    Task<bool> SpendAsync() override { return _model->TrainAsync(); }
    SceneId Result() const override { return "M07_15"; }

    Ref<ChangeRow> _level;
    FIELDS(M07_16View, (GrowthQuestionView), _level)

    Inject<SkillLevelUpModel> _model;
};

}  // namespace game
