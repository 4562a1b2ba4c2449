#include "game/menu/profile/M15_01View.h"

namespace game {

Task<> M15_01View::PlatformOnFocus(bool) {
    ShowCard(_model->GetOwn().mainCard);
    const auto counts = _model->CountLives();
    const auto show = [this](Text& text, uint32_t count) {
        constexpr uint32_t most = 999;
        text.SetText(_model->GetMasterUtility().FormatCount(count, most));
    };
    for (size_t level = 0; level < counts.size(); ++level) {
        show(*_cleared[level], counts[level].cleared);
        show(*_fullCombos[level], counts[level].fullCombos);
    }
    return {};
}

}  // namespace game
