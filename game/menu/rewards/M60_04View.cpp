#include "game/menu/rewards/M60_04View.h"

namespace game {

Task<> M60_04View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    _textTitle->SetText(_model->TitleText());
    _rewards.SetCellData(_model->GainedObjects());
    return {};
}

}  // namespace game
