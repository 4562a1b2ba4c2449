#include "game/app/InputBlocker.h"

#include "engine/core/World.h"

namespace game {

void InputBlocker::Initialize() {
    _blockCount = _loadingCount = 0;
    _blockerTop->SetActive(false);
}

void InputBlocker::SetActive(bool active, InputBlockMode mode) {
    const int loading = mode != InputBlockMode::Normal;
    if (active) {
        ++_blockCount;
        _loadingCount += loading;
        _blockerTop->SetActive(true);
        if (_loadingCount > 0) _loading->SetActive(true);
        _image->SetColor(_image->GetColor().WithAlpha(mode == InputBlockMode::OS ? 0.5f : 0));
        return;
    }
    _blockCount = std::max(0, _blockCount - 1);
    _loadingCount = std::clamp(_loadingCount - loading, 0, _blockCount);
    _blockerTop->SetActive(IsActive());
    if (_loadingCount == 0) HideLoadingSoon();
}

// The sign stays a moment, so that it doesn't flicker between two requests.
Task<> InputBlocker::HideLoadingSoon() {
    co_await Delay(100);
    if (_loadingCount == 0) _loading->SetActive(false);
}

}  // namespace game
