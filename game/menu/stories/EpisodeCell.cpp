#include "game/menu/stories/EpisodeCell.h"

namespace game {

void EpisodeCell::UpdateCellView() {
    _textLabel->SetText(Data().numberLabel);
    _textTitle->SetText(Data().title);
    _new->SetActive(Data().isNew);
    _lock->SetActive(Data().isLocked);
    _read->SetActive(!Data().isNew && !Data().isLocked);
    _button->SetInteractable(!Data().isLocked || !Data().eventName.empty());  // else there is nothing to say
}

}  // namespace game
