#include "game/play/LaneJudgeQueue.h"

namespace game {

void LaneJudgeQueue::Insert(NoteBase& note) {
    const auto later = std::ranges::upper_bound(_notes, note.Beat(), {}, &NoteBase::Beat);
    _notes.insert(later, &note);
}

void LaneJudgeQueue::Remove(NoteBase& note) {
    std::erase(_notes, &note);
    if (_target == &note) _target = nullptr;
}

void LaneJudgeQueue::UpdateTarget(const MusicClock& clock) {
    if (!_target && !_notes.empty() && _notes.front()->IsReachable(clock)) _target = _notes.front();
    if (!_target || _targetType == EvaluateTargetType::Frontmost) return;
    const auto distance = [&](const NoteBase* note) { return std::abs(clock.currentBeat - note->Beat()); };
    for (NoteBase* note : _notes) {
        if (note == _target) continue;
        if (distance(_target) <= distance(note)) break;
        _target = note;
    }
}

}  // namespace game
