#include "game/menu/title/M01_03View.h"

namespace game {

Task<> M01_03View::PlatformOnFocus(bool) {
    GoOn();
    return {};
}

Task<> M01_03View::GoOn() {
    co_await Delay(2000);
    constexpr Color white{1, 1, 1, 1};
    co_await _model->FadeOutAsync(white, 0.5f);
    co_await _model->NavigateAsync("M01_01", true, false);
}

}  // namespace game
