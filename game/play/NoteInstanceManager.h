// Turns the keys of a chart into notes, shows them and tells about them.
#pragma once

#include "game/play/HoldNote.h"
#include "game/play/NotePool.h"
#include "game/play/TapNote.h"

namespace game {

class InGameController;

class NoteInstanceManager {
  public:
    explicit NoteInstanceManager(InGameController& controller);

    Signal<NoteBase&> OnCreatedNoteEvent;
    // Those that live, in the order of their creation.
    const std::vector<NoteBase*>& Notes() const { return _notes; }

    void CreateNote(const NoteKey& key, NoteKind kind, const MusicClock& clock);
    // How long before its beat a note appears.
    float GetNoteArrivalSeconds() const;
    void DestroyAllNotes();

  private:
    template <class T, class... Arguments>
    NoteBase& Take(NotePool<T>& pool, const NoteKey& key, Arguments... arguments);
    void RemoveNote(NoteBase& note);

    InGameController& _controller;
    NotePool<TapNote> _taps;
    NotePool<HoldNote> _holds;
    NotePool<FlickNote> _flicks;
    std::vector<NoteBase*> _notes;
};

}  // namespace game
