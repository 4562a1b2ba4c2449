#include "game/menu/options/M17_08View.h"

#include "engine/ui/BusyButton.h"

namespace game {

Task<> M17_08View::Start() {
    _qualities->choice.SubscribeChanges(
        this, [this](const std::string& quality) { _model->SetHighQuality(quality == "high"); });
    return SceneView::Start();
}

Task<> M17_08View::PlatformOnFocus(bool) {
    _model->SetDefaultHighQuality();
    _qualities->Choose("high");
    return {};
}

// Stays open when the server can't be told: the title would wait for the step in vain.
Task<> M17_08View::OnClickOK() {
    const BusyButton busy(*_buttonOK);
    if (co_await _model->AdvanceTutorialStep()) co_await _model->CloseLayerAsync();
}

}  // namespace game
