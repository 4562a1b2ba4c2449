#include "game/menu/live/M03_21View.h"

#include "engine/data/Format.h"

namespace game {

void M03_21View::ShowStart() {
    _newRecord->SetActive(_model->IsNewRecord());
    _goldScore->GetObject().SetActive(false);
    for (const auto& each : _fireworks) each->SetActive(false);
    for (const auto& score : _scores) score->SetText(score == _scores.front() ? WithZeros(0, 7) : "0");
}

void M03_21View::StartCountUp(int score) {
    const LiveSessionRecord& record = _model->Record();
    const int plain = record.score - record.musicBonusScore - record.missionBonusScore;
    const int scores[] = {record.score, plain, record.musicBonusScore, record.missionBonusScore};
    CountUp(0, scores[score], [text = _scores[size_t(score)], isWhole = score == 0](int now) {
        text->SetText(isWhole ? WithZeros(now, 7) : *Format("{0:#,0}", now));
    });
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
    if (!_model->IsNewRecord()) return;
    _scores.front()->GetObject().SetActive(false);
    _goldScore->GetObject().SetActive(true);
    _goldScore->SetText(WithZeros(_model->Record().score, 7));
    LightFireworks();  // also for who didn't wait for them
}

}  // namespace game
