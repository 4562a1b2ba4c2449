#include "game/app/FocusSound.h"

#include "engine/ui/Ui.h"

namespace game {

void FocusSound::Play() const {
    if (Ui::Exists()) Ui::Current().PlaySound(_sound.cue);
}

}  // namespace game
