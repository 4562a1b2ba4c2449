// The result of a live: how well the player has done, then what that has brought and opened.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/menu/live/LiveResultScoreModel.h"
#include "game/menu/parts/ResultView.h"
#include "game/play/screens/RankStamp.h"

namespace game {

class M03_02View : public ResultView {
    Ref<Picture> _leader;
    Ref<Text> _score, _highScore, _combo, _word, _continued;
    Ref<RankStamp> _rank;
    std::vector<Ref<Text>> _counts;   // Perfect to Miss
    std::vector<Ref<Gauge>> _shares;  // of all notes
    Ref<Object> _newRecord, _confetti, _buttons;
    FIELDS(M03_02View, (ResultView), _leader, _score, _highScore, _combo, _word, _continued, _rank, _counts, _shares,
           _newRecord, _confetti, _buttons)
    METHODS(M03_02View, ResultView, StartCountUp, PlayResultRankSE, PlayComboResultRankUpdateSE,
            PlayScoreResultRankUpdateSE, OnEndAnimation, OnClickNext)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override { ShowResult(); }
    void ShowPlay();
    Task<> ShowResult();
    void ShowScore(int score);

    // ---- Moments of the clips
    void StartCountUp(int number);  // as in `_counts`; then the combo, and the score
    void PlayResultRankSE();
    void PlayComboResultRankUpdateSE();
    void PlayScoreResultRankUpdateSE();
    Task<> OnEndAnimation();

    // Nothing leads back to a result.
    void OnClickNext() { _model->NavigateAsync("M03_03", false); }

    Inject<LiveResultScoreModel> _model;
    Task<bool> _isFinished;
};

}  // namespace game
