#include "game/menu/title/M01_02View.h"

namespace game {

Task<> M01_02View::Run() {
    if (co_await _model->DownloadAsync(DownloadModel::Content::Everything)) co_await _model->GoOnToAsync("M17_09");
}

}  // namespace game
