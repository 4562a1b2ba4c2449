#include "game/app/M00_02View.h"

namespace game {

Task<> M00_02View::Start() {
    co_await SceneView::Start();
    _model->RebootAsync();
}

}  // namespace game
