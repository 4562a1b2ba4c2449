// Asks before a card's rank is raised.
#pragma once

#include "game/menu/growth/CardRankUpModel.h"
#include "game/menu/growth/GrowthQuestionView.h"

namespace game {

class M07_18View : public GrowthQuestionView {
    void ShowChanges() override;
    std::vector<GainedObject> Costs() const override { return _model->Costs(); }
    Task<bool> SpendAsync() override { return _model->LimitBreakAsync(); }
    SceneId Result() const override { return "M07_17"; }

    Ref<ChangeRow> _rank, _maxLevel;
    FIELDS(M07_18View, (GrowthQuestionView), _rank, _maxLevel)

    Inject<CardRankUpModel> _model;
};

}  // namespace game
