#include "game/menu/live/M03_21View.h"

namespace game {

static constexpr int digitsOf[] = {7, 7, 0, 0};  // what the bonuses have added needs no zeros before it

void M03_21View::ShowStart() {
    _newRecord->SetActive(_model->IsNewRecord());
    _goldScore->GetObject().SetActive(false);
    for (const auto& each : _fireworks) each->SetActive(false);
    for (size_t i = 0; i < _scores.size(); ++i) _scores[i]->SetText(WithZeros(0, digitsOf[i]));
}

void M03_21View::StartCountUp(int score) {
    const LiveSessionRecord& record = _model->Record();
    const int plain = record.score - record.musicBonusScore - record.missionBonusScore;
    const int scores[] = {record.score, plain, record.musicBonusScore, record.missionBonusScore};
    CountUp(0, scores[score], [this, i = size_t(score), whole = scores[score]](int now) {
        _scores[i]->SetText(WithZeros(now, digitsOf[i]));
        if (i == 0 && now == whole && _model->IsNewRecord()) ShowGoldScore();
    });
}

void M03_21View::ShowGoldScore() {
    _scores.front()->GetObject().SetActive(false);
    _goldScore->GetObject().SetActive(true);
    _goldScore->SetText(_scores.front()->GetText());
}

void M03_21View::PlayResultRankUpdateSE() {
    if (!_model->IsNewRecord()) return;
    PlaySe("se_score");
    LightFireworks();
}

// The higher the record, the more of it.
void M03_21View::LightFireworks() {
    constexpr size_t leastDigits = 4;
    const size_t digits = std::to_string(_model->Record().score).size();
    const size_t highest = std::clamp(digits, leastDigits, leastDigits + _fireworks.size() - 1) - leastDigits;
    _fireworks[highest]->SetActive(true);
}

void M03_21View::ShowEnd() {
    for (int score = 0; score < int(_scores.size()); ++score) StartCountUp(score);
    if (_model->IsNewRecord()) LightFireworks();  // also for who didn't wait for them
}

}  // namespace game
