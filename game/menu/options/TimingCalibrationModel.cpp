#include "game/menu/options/TimingCalibrationModel.h"

namespace game {

void TimingCalibrationModel::ChangeNoteSpeed(float delta) {
    if (delta != 0) ApplyNoteSpeed(GetParameter().GetNoteSpeed() + delta);
}

void TimingCalibrationModel::ChangeLatency(float delta) {
    if (delta != 0) ApplyLatency(GetParameter().GetLatency() + delta);
}

void TimingCalibrationModel::OnPreviewTap() {
    play->play->HearTouch();
    play->play->Input().OnFingerDownInOptionPreview();
}

Task<> TimingCalibrationModel::LeaveAsync() {
    EndOptionPreview();
    co_await FadeOutBlackAsync(0.5f);
    co_await UnloadAllScenesAsync();
    co_await NavigateAsync(ReturnScene, true, false);
    co_await FadeInAsync(0.5f);
}

}  // namespace game
