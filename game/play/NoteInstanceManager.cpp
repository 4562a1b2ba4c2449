/*
 * Takes an idle note of the wanted kind from its pool, fills it from the chart key, lists it among
 * the living and hands it to the controller and the listeners. The note's Finished signal leads to
 * RemoveNote, which strikes it off the list and gives it back to the pool of its kind.
 */
#include "game/play/NoteInstanceManager.h"

#include "game/play/InGameController.h"

namespace game {

namespace {
constexpr size_t notesOfAKind = 40;  // more than the densest charts have on their way
}

NoteInstanceManager::NoteInstanceManager(InGameController& play)
    : _controller(play),
      _taps(play.Parameter(), play.SkillManager, notesOfAKind),
      _holds(play.Parameter(), play.SkillManager, notesOfAKind),
      _flicks(play.Parameter(), play.SkillManager, notesOfAKind) {
    _notes.reserve(3 * notesOfAKind);
}

float NoteInstanceManager::GetNoteArrivalSeconds() const { return _controller.NoteArrivalSeconds; }

template <class T, class... Arguments>
NoteBase& NoteInstanceManager::Take(NotePool<T>& pool, const NoteKey& key, Arguments... arguments) {
    // Drops just the idle notes, so that Get has to make a new one; those still on their way stay
    // alive.
    if (!_controller.IsActiveObjectPool) pool.Clear();
    T& note = pool.Get();
    note.Initialize(key, arguments...);
    return note;
}

void NoteInstanceManager::CreateNote(const NoteKey& key, NoteKind kind, const MusicClock& clock) {
    NoteBase& note = kind == NoteKind::Hold    ? Take(_holds, key, _controller.HoldPointIntervalBeat())
                     : kind == NoteKind::Flick ? Take(_flicks, key)
                                               : Take(_taps, key);
    _notes.push_back(&note);
    _controller.ShowNote(note, clock);
    OnCreatedNoteEvent.Raise(note);
    // Joined last: signals call in the order of joining, so whoever joined Finished in the lines
    // above hears of it before the note goes back to its pool.
    note.Finished.Add<&NoteInstanceManager::RemoveNote>(this);
}

void NoteInstanceManager::RemoveNote(NoteBase& note) {
    std::erase(_notes, &note);
    switch (note.Kind()) {
        case NoteKind::Tap: return _taps.Release(static_cast<TapNote&>(note));
        case NoteKind::Hold: return _holds.Release(static_cast<HoldNote&>(note));
        case NoteKind::Flick: return _flicks.Release(static_cast<FlickNote&>(note));
    }
}

void NoteInstanceManager::DestroyAllNotes() {
    while (!_notes.empty()) _notes.back()->Finish();
}

}  // namespace game
