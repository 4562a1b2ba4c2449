#include "game/play/LaneJudgeQueue.h"

namespace game {

void LaneJudgeQueue::Insert(NoteBase& note) {
    const auto later = std::ranges::upper_bound(notes, note.Beat(), {}, &NoteBase::Beat);
    notes.insert(later, &note);
}

void LaneJudgeQueue::Remove(NoteBase& note) {
    std::erase(notes, &note);
    if (target == &note) target = nullptr;
}

void LaneJudgeQueue::UpdateTarget(const MusicClock& clock) {
    if (!target && !notes.empty() && notes.front()->IsReachable(clock)) target = notes.front();
    if (!target || targetType == EvaluateTargetType::Frontmost) return;
    const auto distance = [&](const NoteBase* note) { return std::abs(clock.currentBeat - note->Beat()); };
    for (NoteBase* note : notes) {
        if (note == target) continue;
        if (distance(target) <= distance(note)) break;
        target = note;
    }
}

}  // namespace game
