// Shows notes. This one shows nothing; the play scene has one that draws.
#pragma once

#include "engine/core/Component.h"
#include "game/play/NoteBase.h"

namespace game {

class NoteDisplayFactory : public Component {
  public:
    // The display follows the note until it has finished. Notes of one beat come one after the other.
    virtual void CreateNoteDisplay(NoteBase&, const MusicClock&) {}
};

}  // namespace game
