// The notes that come down one lane, and the one among them that touches are tried on.
#pragma once

#include "game/play/NoteBase.h"

namespace game {

enum class EvaluateTargetType {
    Frontmost,   // the first one until it is judged
    Centermost,  // the one nearest in time
};
ENUM_NAMES(EvaluateTargetType, Frontmost, Centermost)

class LaneJudgeQueue {
  public:
    explicit LaneJudgeQueue(EvaluateTargetType rule) : _targetType(rule) { _notes.reserve(64); }
    LaneJudgeQueue(LaneJudgeQueue&&) = default;

    NoteBase* Target() const { return _target; }
    void Insert(NoteBase& note);  // by its beat
    void Remove(NoteBase& note);
    void UpdateTarget(const MusicClock& clock);

    // Calls judge(note) on the target and on what it has overtaken, the latest first.
    template <class Judge>
    void VisitDue(Judge judge) {
        size_t index = std::ranges::find(_notes, _target) - _notes.begin();
        if (index == _notes.size()) return;
        do judge(*_notes[index]);
        while (index-- > 0);
    }

  private:
    EvaluateTargetType _targetType;
    std::vector<NoteBase*> _notes;  // in the order of their beats
    NoteBase* _target = nullptr;
};

}  // namespace game
