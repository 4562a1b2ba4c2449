#include "game/play/screens/G03_03View.h"

namespace game {

Task<> G03_03View::PlatformOnFocus(bool) {
    _song->SetText(_model->Record().musicName);
    return {};
}

}  // namespace game
