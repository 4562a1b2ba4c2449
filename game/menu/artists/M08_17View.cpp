#include "game/menu/artists/M08_17View.h"

namespace game {

Task<> M08_17View::PlatformOnFocus(bool isLoad) {
    if (!isLoad) return {};
    _orders.SetCellData(_model->Received());
    _textTotalExp->SetText(*Format("+{0:#,0}", _model->ReceivedExp()));
    return {};
}

}  // namespace game
