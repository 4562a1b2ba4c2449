#include "game/menu/options/CalibrationButton.h"

namespace game {

void CalibrationButton::Wake() {
    Get<Button>()->Clicked.Subscribe(this, [this] { _model->OpenCalibrationAsync(_model->GetCurrentSceneId()); });
}

}  // namespace game
