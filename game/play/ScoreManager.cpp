/*
 * Weighs the notes of a chart beforehand, then turns judgements into points by their share of that
 * total weight. Setup and ApplySessionRecord belong before the first judgement, because Add
 * divides by the total weight and multiplies by the deck's power and rate. Store copies the
 * running sums into the record.
 */
#include "game/play/ScoreManager.h"

#include <numeric>

namespace game {

// Scores are whole numbers made from single-precision steps; every rounding counts.

void ScoreManager::Setup(const StageData& stage) {
    _totalNoteWeight = 0;
    _chartParts = {};
    // Just the first chart is weighed. front() needs one to exist; StageData::Load refuses a stage
    // without any.
    for (const ChartTrack& track : stage._chart.front()._tracks) {
        const int keys = int(track._chartKeys.size());
        if (track._trackType == TrackType::TapNote) Weigh(NotePart::Tap, keys);
        if (track._trackType == TrackType::FlickNote) Weigh(NotePart::Flick, keys);
        if (track._trackType != TrackType::HoldNote) continue;
        for (auto& key : track._chartKeys) {
            const auto* hold = dynamic_cast<const HoldNoteKey*>(key.get());
            if (!hold) continue;
            Weigh(NotePart::HoldBegin, 1);
            Weigh(NotePart::HoldEnd, 1);
            int hidden = 0;
            // Hidden ticks are gathered and weighed in one step before the next visible one. For
            // hidden, hidden, visible, hidden the steps are 2, 1 and 1. Other groups would add the
            // same weight but could round the float sum differently.
            hold->VisitTicks(stage._holdPointIntervalBeat, [&](float, bool isVisible) {
                if (!isVisible) {
                    ++hidden;
                    return;
                }
                Weigh(NotePart::HoldTick, std::exchange(hidden, 0));
                Weigh(NotePart::HoldTick, 1);
            });
            // The hidden ticks after the last visible one; a count of 0 changes nothing.
            Weigh(NotePart::HoldTick, hidden);
        }
    }
    // Add divides by this, so a chart without any weight must not leave it at 0.
    if (_totalNoteWeight <= 0) _totalNoteWeight = 1;
}

void ScoreManager::Weigh(NotePart part, int count) {
    _chartParts[int(part)] += count;
    _totalNoteWeight += _parameter.Part(part)._scoreMultiplier * float(count);
}

void ScoreManager::ApplySessionRecord(const LiveSessionRecord& record) {
    _deckPower = record.deckBonusPower;
    _baseScore = record.deckPower;
    // The rate comes in thousandths: 200 gives 1.2. The sum is made in double and rounded to float
    // once.
    _scoreRate = float(record.missionBonusRate * 0.001 + 1.0);
}

void ScoreManager::Add(NotePart part, NoteJudgement judgement) {
    ++_counts[judgement];
    ++_judgedParts[int(part)];

    const float weight = _parameter.Part(part)._scoreMultiplier;
    // With a multiplier of 1, a weight of 2 and a total of 400 the share is 0.005; a base score of
    // 500000 then brings 2500 raw points.
    const float share = _parameter._evalMultiplier[judgement] * weight / _totalNoteWeight;
    const float raw = share * float(_baseScore);
    const float boosted = _skills.ModifyScore(raw, judgement);
    // Rounded up for each judgement, not once at the end, so the sum over a play can exceed the
    // exact share by up to a point per judgement.
    const int points = int(std::ceil(_scoreRate * boosted));
    _score += points;

    // Smaller judgements are better: the limit itself still counts for the combo, and anything
    // worse sets it back to 0.
    _combo = judgement <= _parameter._lowerLimitCombo ? _combo + 1 : 0;
    _maxCombo = std::max(_maxCombo, _combo);
    ScoreAdded(points, points - int(std::ceil(_scoreRate * raw)));

    // The same judgement reckoned with the deck's power without the event's bonus. The difference
    // of the two rounded values is the event's part; what the score rate adds on top goes to the
    // mission bonus.
    const float withoutEvent = _skills.ModifyScore(share * float(_deckPower), judgement);
    _musicBonusScore += int(std::ceil(boosted)) - int(std::ceil(withoutEvent));
    _missionBonusScore += points - int(std::ceil(boosted));
}

void ScoreManager::SetOutcome(int score, int combo, int maxCombo, const PerJudgement<int>& counts) {
    _score = score;
    _musicBonusScore = _missionBonusScore = 0;
    _combo = combo;
    _maxCombo = maxCombo;
    _counts = counts;
    // No points are added, but listeners get the chance to read the new totals.
    ScoreAdded(0, 0);
}

void ScoreManager::SetAllPerfect() {
    SetOutcome(0, 0, 0, {});
    _judgedParts = {};
    // Goes through Add, so rounding, combo and the skills at work count as in a real play, though
    // the notes come part by part and not in chart order.
    for (size_t part = 0; part < _chartParts.size(); ++part)
        for (int i = 0; i < _chartParts[part]; ++i) Add(NotePart(part), NoteJudgement::Perfect);
}

int ScoreManager::GetJudgedNoteCount() const {
    return _counts._perfect + _counts._great + _counts._good + _counts._bad + _counts._miss;
}

int ScoreManager::GetChartNoteCount() const { return std::reduce(_chartParts.begin(), _chartParts.end()); }

void ScoreManager::Store(LiveSessionRecord& record) const {
    record.score = _score;
    record.baseScore = _baseScore;
    record.musicBonusScore = _musicBonusScore;
    record.missionBonusScore = _missionBonusScore;
    record.rank = _parameter.GetRank(_score);
    record.playMaxCombo = _maxCombo;
    record.perfectCount = _counts._perfect;
    record.greatCount = _counts._great;
    record.goodCount = _counts._good;
    record.badCount = _counts._bad;
    record.missCount = _counts._miss;

    // The server compares these with each other. New ones go to the end.
    record.gameStates = {_score,       _baseScore,    _counts._perfect,     _counts._great, _counts._good,
                         _counts._bad, _counts._miss, GetJudgedNoteCount(), _combo,         _maxCombo};
    const auto add = [&](const PartCounts& parts) {
        record.gameStates.insert(record.gameStates.end(), parts.begin(), parts.end());
    };
    // After the ten values above come five chart parts, their sum and five judged parts: 21
    // entries, whose places must stay as they are.
    add(_chartParts);
    record.gameStates.push_back(GetChartNoteCount());
    add(_judgedParts);
}

}  // namespace game
