#include "game/app/InputBlocker.h"

#include "engine/core/World.h"

namespace game {

void InputBlocker::Initialize() {
    _blockCount = 0;
    _blockerTop->SetActive(false);
}

void InputBlocker::SetActive(bool active, InputBlockMode mode) {
    if (active) {
        ++_blockCount;
        _blockerTop->SetActive(true);
        _loading->SetActive(mode != InputBlockMode::Normal);
        _image->SetColor(_image->GetColor().WithAlpha(mode == InputBlockMode::OS ? 0.5f : 0));
        return;
    }
    _blockCount = std::max(0, _blockCount - 1);
    if (_blockCount > 0) return;
    _blockerTop->SetActive(false);
    HideLoadingSoon();
}

// The sign stays a moment, so that it doesn't flicker between two requests.
Task<> InputBlocker::HideLoadingSoon() {
    co_await Delay(100);
    if (_blockCount == 0) _loading->SetActive(false);
}

}  // namespace game
