// A card has been trained.
#pragma once

#include "game/menu/growth/GrowthResultView.h"

namespace game {

class M07_13View : public GrowthResultView {
    std::vector<Change> Changes() const override;
    std::string AssetCharacterParam::*Voice() const override { return &AssetCharacterParam::powerUp1_voice_id; }
    void ShowMore() override { _maxLevel->SetText("/ " + std::to_string(_model->MaxLevelOf(_model->After()))); }

    Ref<Text> _maxLevel;
    FIELDS(M07_13View, (GrowthResultView), _maxLevel)
};

}  // namespace game
