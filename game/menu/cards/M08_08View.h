// A card: its picture, its strengths, how far it has grown, and the ways to make it grow.
#pragma once

#include "engine/ui/Button.h"
#include "game/app/SceneView.h"
#include "game/menu/cards/CardDetailModel.h"
#include "game/menu/parts/CardTitle.h"

namespace game {

class M08_08View : public ScreenView<CardDetailModel> {
    Ref<Picture> _picture;
    Ref<CardTitle> _title;
    Ref<Text> _power, _skillName, _skillDetail;
    std::vector<Ref<Text>> _strengths;  // performance, stamina, technique
    std::vector<Ref<Gauge>> _strengthGauges;
    Ref<GrowthRow> _level, _rank, _skillLevel;
    Ref<Object> _owned, _otherUser;      // said where also others' cards are looked at
    std::vector<Ref<Object>> _notOwned;  // that, and what to do about it
    Ref<Object> _growth;
    Ref<Button> _buttonLevelUp, _buttonSkillLevelUp, _buttonRankUp;
    FIELDS(M08_08View, (SceneView), _picture, _title, _power, _skillName, _skillDetail, _strengths, _strengthGauges,
           _level, _rank, _skillLevel, _owned, _notOwned, _otherUser, _growth, _buttonLevelUp, _buttonSkillLevelUp,
           _buttonRankUp)
    METHODS(M08_08View, SceneView, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowStrengths();
    void ShowGrowth();

    void OnClickReturn() { _model->BackAsync(); }
};

}  // namespace game
