#include "game/menu/options/CalibrationButton.h"

namespace game {

void CalibrationButton::Wake() {
    Get<Button>()->Clicked.Subscribe(this, [this] { model->OpenCalibrationAsync(model->GetCurrentSceneId()); });
}

}  // namespace game
