// A card's skill has been trained.
#pragma once

#include "game/menu/growth/GrowthResultView.h"
#include "game/menu/growth/SkillLevelUpModel.h"

namespace game {

class M07_15View : public GrowthResultView {
    std::vector<Change> Changes() const override { return {{_model->Before().skillLevel, _model->After().skillLevel}}; }
    std::string AssetCharacterParam::*Voice() const override { return &AssetCharacterParam::powerUp2_voice_id; }
    void ShowMore() override;

    Ref<Text> _maxLevel, _skillName, _skillDetail;
    FIELDS(M07_15View, (GrowthResultView), _maxLevel, _skillName, _skillDetail)

    Inject<SkillLevelUpModel> _skill;
};

}  // namespace game
