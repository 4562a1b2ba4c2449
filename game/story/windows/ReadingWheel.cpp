#include "game/story/windows/ReadingWheel.h"

#include "engine/core/World.h"

namespace game {

void ReadingWheel::OnWheel(Vec2 notches) {
    constexpr double betweenTaps = 0.25;  // one turn of the finger is many notches
    const double now = World::Current().time.unscaledNow;
    if (!_ui->IsShowingUI() || _ui->IsStill() || notches.y == 0 || now < _readyAt) return;
    _readyAt = now + betweenTaps;
    if (notches.y > 0) _ui->SetStatus(AdvUiStatus::Backlog);
    else if (_config->Current().isMouseWheelSendMessage) _ui->OnPointerDown();
}

}  // namespace game
