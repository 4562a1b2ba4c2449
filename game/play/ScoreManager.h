// Points, combo and counts of one play. The deck's power, times what the judgements are worth, is shared out over
// the notes of the chart: a long song brings no more than a short one.
#pragma once

#include "game/play/LiveSessionRecord.h"
#include "game/play/NoteBase.h"
#include "game/play/StageData.h"

namespace game {

class ScoreManager {
  public:
    explicit ScoreManager(const SkillManager& skillManager) : _skills(skillManager) {}

    // Points of a judgement, and how many of them are thanks to skills.
    Event<int, int> ScoreAdded;

    // What the chart's notes weigh.
    void Setup(const StageData& stage);
    void ApplySessionRecord(const LiveSessionRecord& record);
    void RegisterNote(NoteBase& note) { note.Judged.Add<&ScoreManager::OnNoteJudged>(this); }

    int Score() const { return _score; }
    int Combo() const { return _combo; }
    int MaxCombo() const { return _maxCombo; }
    int Count(NoteJudgement judgement) const { return _counts[judgement]; }
    int GetJudgedNoteCount() const;
    int GetChartNoteCount() const;

    // For development: the outcome of a play that went otherwise.
    void SetOutcome(int score, int combo, int maxCombo, const PerJudgement<int>& counts);
    void SetAllPerfect();

    // Writes the play's outcome into the record. One that never began has brought nothing.
    void Store(LiveSessionRecord& record) const;

  private:
    using PartCounts = std::array<int, 5>;  // by NotePart

    void Weigh(NotePart part, int count);
    void OnNoteJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming) { Add(note.Part(), judgement); }
    void Add(NotePart part, NoteJudgement judgement);

    const SkillManager& _skills;
    const InGameParameter& _parameter = InGameParameter::Shipped();
    int _deckPower = 0;  // without the event's bonus
    int _baseScore = 500000;
    float _scoreRate = 0;  // nothing is earned until the deck is known
    float _totalNoteWeight = 1;
    int _score = 0, _musicBonusScore = 0, _missionBonusScore = 0;
    int _combo = 0, _maxCombo = 0;
    PerJudgement<int> _counts;
    PartCounts _chartParts{}, _judgedParts{};
};

}  // namespace game
