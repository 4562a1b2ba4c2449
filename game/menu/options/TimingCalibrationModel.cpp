#include "game/menu/options/TimingCalibrationModel.h"

namespace game {

void TimingCalibrationModel::ChangeNoteSpeed(float delta) {
    if (delta != 0) ApplyNoteSpeed(GetParameter().GetNoteSpeed() + delta);
}

void TimingCalibrationModel::ChangeLatency(float delta) {
    if (delta != 0) ApplyLatency(GetParameter().GetLatency() + delta);
}

}  // namespace game
