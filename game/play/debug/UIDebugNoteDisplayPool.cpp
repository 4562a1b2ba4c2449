#include "game/play/debug/UIDebugNoteDisplayPool.h"

namespace game {

void UIDebugNoteDisplayPool::Switch() {
    _play->IsActiveObjectPool = !_play->IsActiveObjectPool;
    _buttonText->SetText(_play->IsActiveObjectPool ? "NotePool[on]" : "NotePool[off]");
}

}  // namespace game
