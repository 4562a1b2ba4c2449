// A card has reached a new rank, and can be trained further than before.
#pragma once

#include "game/menu/growth/GrowthResultView.h"

namespace game {

class M07_17View : public GrowthResultView {
    std::vector<Change> Changes() const override {
        const Card &before = _model->Before(), &after = _model->After();
        return {{before.rank, after.rank}, {_model->MaxLevelOf(before), _model->MaxLevelOf(after)}};
    }
    std::string AssetCharacterParam::*Voice() const override { return &AssetCharacterParam::powerUp3_voice_id; }
    void ShowMore() override;

    Ref<Text> _topRank;
    FIELDS(M07_17View, (GrowthResultView), _topRank)
};

}  // namespace game
