#include "game/menu/title/M01_03View.h"

namespace game {

Task<> M01_03View::GoOn() {
    co_await Delay(2000);
    constexpr Color white{1, 1, 1, 1};
    co_await _model->FadeOutAsync(white, 0.5f);
    co_await _model->GoOnToAsync("M01_01", false);
}

}  // namespace game
