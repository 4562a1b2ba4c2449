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
    explicit LaneJudgeQueue(EvaluateTargetType rule) : targetType(rule) { notes.reserve(64); }
    LaneJudgeQueue(LaneJudgeQueue&&) = default;

    NoteBase* Target() const { return target; }
    void Insert(NoteBase& note);  // by its beat
    void Remove(NoteBase& note);
    void UpdateTarget(const MusicClock& clock);

    // Calls judge(note) on the target and on what it has overtaken, the latest first.
    template <class Judge>
    void VisitDue(Judge judge) {
        size_t index = std::ranges::find(notes, target) - notes.begin();
        if (index == notes.size()) return;
        do judge(*notes[index]);
        while (index-- > 0);
    }

  private:
    EvaluateTargetType targetType;
    std::vector<NoteBase*> notes;  // in the order of their beats
    NoteBase* target = nullptr;
};

}  // namespace game
