#include "game/menu/artists/VoiceCell.h"

namespace game {

void VoiceCell::UpdateCellView() {
    _title->SetText(Data().title);
    _play->SetActive(!Data().isLocked && !Data().isPlaying);
    _playing->SetActive(Data().isPlaying);
    _new->SetActive(Data().isNew);
    _lock->SetActive(Data().isLocked);
}

}  // namespace game
