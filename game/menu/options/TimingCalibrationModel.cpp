#include "game/menu/options/TimingCalibrationModel.h"

#include "engine/core/SteadySeconds.h"
#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<TimingCalibrationModel>(); });

void TimingCalibrationModel::ChangeNoteSpeed(float delta) {
    if (delta != 0) ApplyNoteSpeed(GetParameter().GetNoteSpeed() + delta);
}

void TimingCalibrationModel::ChangeLatency(float delta) {
    if (delta != 0) ApplyLatency(GetParameter().GetLatency() + delta);
}

void TimingCalibrationModel::OnPreviewTap(double time) {
    InGameController& preview = *_playScreen->play;
    const double secondsAgo = SteadySeconds() - time;
    preview.HearTouch(secondsAgo < 0.1 ? secondsAgo : 0);  // a tour's taps know only the time of frames
    preview.Input().OnFingerDownInOptionPreview();
}

Task<> TimingCalibrationModel::LeaveAsync() {
    EndOptionPreview();
    co_await StartOverAtAsync(ReturnScene, false);
    co_await FadeInAsync(0.5f);
}

}  // namespace game
