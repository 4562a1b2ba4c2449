#include "game/menu/title/M01_05View.h"

namespace game {

Task<> M01_05View::Run() {
    if (co_await _model->DownloadAsync(DownloadModel::Content::Everything)) co_await _model->GoToMenusAsync();
}

}  // namespace game
