// The result of a live: what the player has reached, and what it has brought.
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/live/LiveResultModel.h"
#include "game/menu/parts/RewardCell.h"
#include "game/play/screens/RankStamp.h"

namespace game {

class M03_02View : public ScreenView<LiveResultModel> {
    Ref<Picture> _leader, _jacket;
    Ref<Text> _song, _level, _score, _best, _combo, _word;
    Ref<RankStamp> _rank;
    std::vector<Ref<Text>> _counts;   // Perfect to Miss
    std::vector<Ref<Gauge>> _shares;  // of all notes
    Ref<Object> _newRecord, _confetti;
    Ref<CanvasGroup> _received;
    EnhScrollerController<RewardCell> _rewards;
    FIELDS(M03_02View, (SceneView), _leader, _jacket, _song, _level, _score, _best, _combo, _word, _rank, _counts,
           _shares, _newRecord, _confetti, _received, _rewards)
    METHODS(M03_02View, SceneView, OnClickNext)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnClickNext() { _model->NavigateAsync(_model->ReturnScene(), false); }
    void ShowPictures();
    void ShowJudgements();
    Task<> ShowRewards();
};

}  // namespace game
