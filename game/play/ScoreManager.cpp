#include "game/play/ScoreManager.h"

#include <numeric>

namespace game {

// Scores are whole numbers made from single-precision steps; every rounding counts.

void ScoreManager::Setup(const InGameParameter& tuning, const StageData& stage) {
    parameter = &tuning;
    totalNoteWeight = 0;
    chartParts = {};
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
            hold->VisitTicks(stage._holdPointIntervalBeat, [&](float, bool isVisible) {
                if (!isVisible) {
                    ++hidden;
                    return;
                }
                Weigh(NotePart::HoldTick, std::exchange(hidden, 0));
                Weigh(NotePart::HoldTick, 1);
            });
            Weigh(NotePart::HoldTick, hidden);
        }
    }
    if (totalNoteWeight <= 0) totalNoteWeight = 1;
}

void ScoreManager::Weigh(NotePart part, int count) {
    chartParts[int(part)] += count;
    totalNoteWeight += parameter->Part(part)._scoreMultiplier * float(count);
}

void ScoreManager::ApplySessionRecord(const LiveSessionRecord& record) {
    deckPower = record.deckBonusPower;
    baseScore = record.deckPower;
    scoreRate = float(record.missionBonusRate * 0.001 + 1.0);
}

void ScoreManager::OnNoteJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming) {
    ++counts[judgement];
    ++judgedParts[int(note.Part())];

    const float weight = parameter->Part(note.Part())._scoreMultiplier;
    const float share = parameter->_evalMultiplier[judgement] * weight / totalNoteWeight;
    const float raw = share * float(baseScore);
    const float boosted = skills.ModifyScore(raw, judgement);
    const int points = int(std::ceil(scoreRate * boosted));
    score += points;

    combo = judgement <= parameter->_lowerLimitCombo ? combo + 1 : 0;
    maxCombo = std::max(maxCombo, combo);
    ScoreAdded(points, points - int(std::ceil(scoreRate * raw)));

    const float withoutEvent = skills.ModifyScore(share * float(deckPower), judgement);
    musicBonusScore += int(std::ceil(boosted)) - int(std::ceil(withoutEvent));
    missionBonusScore += points - int(std::ceil(boosted));
}

int ScoreManager::GetJudgedNoteCount() const {
    return counts._perfect + counts._great + counts._good + counts._bad + counts._miss;
}

int ScoreManager::GetChartNoteCount() const { return std::reduce(chartParts.begin(), chartParts.end()); }

void ScoreManager::Store(LiveSessionRecord& record) const {
    record.score = score;
    record.baseScore = baseScore;
    record.musicBonusScore = musicBonusScore;
    record.missionBonusScore = missionBonusScore;
    record.rank = parameter->GetRank(score);
    record.playMaxCombo = maxCombo;
    record.perfectCount = counts._perfect;
    record.greatCount = counts._great;
    record.goodCount = counts._good;
    record.badCount = counts._bad;
    record.missCount = counts._miss;

    // The server compares these with each other. New ones go to the end.
    record.gameStates = {score,       baseScore,    counts._perfect,      counts._great, counts._good,
                         counts._bad, counts._miss, GetJudgedNoteCount(), combo,         maxCombo};
    const auto add = [&](const PartCounts& parts) {
        record.gameStates.insert(record.gameStates.end(), parts.begin(), parts.end());
    };
    add(chartParts);
    record.gameStates.push_back(GetChartNoteCount());
    add(judgedParts);
}

}  // namespace game
