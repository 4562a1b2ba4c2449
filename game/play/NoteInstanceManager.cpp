#include "game/play/NoteInstanceManager.h"

#include "game/play/InGameController.h"

namespace game {

namespace {
constexpr size_t NotesOfAKind = 40;  // more than the densest charts have on their way
}

NoteInstanceManager::NoteInstanceManager(InGameController& play)
    : controller(play),
      taps(play.Parameter(), play.SkillManager, NotesOfAKind),
      holds(play.Parameter(), play.SkillManager, NotesOfAKind),
      flicks(play.Parameter(), play.SkillManager, NotesOfAKind) {
    notes.reserve(3 * NotesOfAKind);
}

float NoteInstanceManager::GetNoteArrivalSeconds() const { return controller.NoteArrivalSeconds; }

template <class T, class... Arguments>
NoteBase& NoteInstanceManager::Take(NotePool<T>& pool, const NoteKey& key, Arguments... arguments) {
    if (!controller.IsActiveObjectPool) pool.Clear();
    T& note = pool.Get();
    note.Initialize(key, arguments...);
    return note;
}

void NoteInstanceManager::CreateNote(const NoteKey& key, NoteKind kind, const MusicClock& clock) {
    NoteBase& note = kind == NoteKind::Hold    ? Take(holds, key, controller.HoldPointIntervalBeat())
                     : kind == NoteKind::Flick ? Take(flicks, key)
                                               : Take(taps, key);
    notes.push_back(&note);
    controller.ShowNote(note, clock);
    OnCreatedNoteEvent.Raise(note);
    note.Finished.Add<&NoteInstanceManager::RemoveNote>(this);
}

void NoteInstanceManager::RemoveNote(NoteBase& note) {
    std::erase(notes, &note);
    switch (note.Kind()) {
        case NoteKind::Tap: return taps.Release(static_cast<TapNote&>(note));
        case NoteKind::Hold: return holds.Release(static_cast<HoldNote&>(note));
        case NoteKind::Flick: return flicks.Release(static_cast<FlickNote&>(note));
    }
}

void NoteInstanceManager::DestroyAllNotes() {
    while (!notes.empty()) notes.back()->Finish();
}

}  // namespace game
