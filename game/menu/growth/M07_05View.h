// Items that raise the level of a card's skill.
#pragma once

#include "game/menu/growth/SkillLevelUpModel.h"
#include "game/menu/growth/TrainingView.h"

namespace game {

class M07_05View : public TrainingView {
    TrainingModel& Model() override { return *_model; }
    SceneId Confirmation() const override { return "M07_16"; }
    void ShowOutcome() override;

    Ref<Text> _skillName, _skillDetail;
    FIELDS(M07_05View, (TrainingView), _skillName, _skillDetail)

    Inject<SkillLevelUpModel> _model;
};

}  // namespace game
