// What the score of a live in the event is made of.
#pragma once

#include "game/menu/live/EventResultView.h"
#include "game/menu/live/ScoreChallengeResultModel.h"

namespace game {

class M03_21View : public EventResultView {
    std::vector<Ref<Text>> _scores;  // the whole one first
    Ref<Text> _goldScore;            // the whole one, when it is a record
    Ref<Object> _newRecord;
    std::vector<Ref<Object>> _fireworks;  // for ever higher records
    FIELDS(M03_21View, (EventResultView), _scores, _goldScore, _newRecord, _fireworks)
    METHODS(M03_21View, EventResultView, StartCountUp, PlayResultRankUpdateSE)

    EventResultModel& Result() const override { return *_model; }
    void ShowStart() override;
    void ShowEnd() override;

    // ---- Moments of the clips
    void StartCountUp(int score);
    void PlayResultRankUpdateSE();

    void ShowGoldScore();
    void LightFireworks();

    Inject<ScoreChallengeResultModel> _model;
};

}  // namespace game
