// The options of the live, and the way to the timing calibration.
#pragma once

#include "game/app/GraphicsOption.h"
#include "game/app/ScreenPresenter.h"
#include "game/menu/options/TimingCalibrationModel.h"
#include "game/play/LiveSessionRecord.h"

namespace game {

class LiveOptionsModel : public ScreenPresenter {
  public:
    const InGameParameter& GetParameter() const { return InGameParameter::Shipped(); }
    void SetVibrationEnabled(bool enabled) { GetParameter().SetVibrationEnabled(enabled, true); }
    void SetSkillCutInEnabled(bool enabled) { GetParameter().SetSkillCutInEnabled(enabled, true); }
    void SetSeMuted(bool muted) { SetMuted(SoundCategory::LIVE_SE, muted); }
    void SetVoiceMuted(bool muted) { SetMuted(SoundCategory::LIVE_VOICE, muted); }
    bool IsSeMuted() const { return IsMuted(SoundCategory::LIVE_SE); }
    bool IsVoiceMuted() const { return IsMuted(SoundCategory::LIVE_VOICE); }
    void ResetToDefaults();
    // The next play that opens is the calibration's.
    void MarkCalibrationFromOptions() { _liveSession->IsOptionPreview = true; }
    Task<> OpenCalibrationAsync(SceneId returnScene);

  private:
    void SetMuted(SoundCategory category, bool muted) { _sounds->SetCategoryVolume(category, muted ? 0 : 1); }
    bool IsMuted(SoundCategory category) const { return _sounds->GetCategoryVolume(category) <= 0; }

    Inject<LiveSessionRecord> _liveSession;
    Inject<SoundAssetManager> _sounds;
    Inject<GraphicsOption> _graphics;
    Inject<TimingCalibrationModel> _calibration;
};

}  // namespace game
