// The result of a live: what the player has reached, and what it has brought.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/live/LiveResultModel.h"
#include "game/menu/parts/ItemIcon.h"

namespace game {

class RewardRow : public Component {
  public:
    void Show(const GainedObject& reward);

  private:
    Ref<ItemIcon> _icon;
    Ref<Text> _name, _count;
    FIELDS(RewardRow, (), _icon, _name, _count)

    Inject<LiveResultModel> _model;
};

class M03_02View : public ScreenView<LiveResultModel> {
    Ref<Picture> _jacket;
    Ref<Text> _song, _level, _score, _rank, _combo;
    std::vector<Ref<Text>> _counts;  // Perfect to Miss
    Ref<Object> _newRecord, _rewards;
    Ref<RewardRow> _rewardTemplate;
    FIELDS(M03_02View, (SceneView), _jacket, _song, _level, _score, _rank, _combo, _counts, _newRecord, _rewards,
           _rewardTemplate)
    METHODS(M03_02View, SceneView, OnClickNext)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnClickNext() { _model->NavigateAsync(_model->ReturnScene(), false); }
    Task<> ShowRewards();
};

}  // namespace game
