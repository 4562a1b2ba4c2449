// Sets how fast notes come and how early or late touches count, while a small play goes round behind the screen.
// Every step is stored at once and felt in that play.
#pragma once

#include "game/play/LiveSessionRecord.h"
#include "game/play/screens/G91_02Model.h"

namespace game {

class TimingCalibrationModel : public ScreenPresenter {
  public:
    SceneId ReturnScene = "M20_02";  // who opened it

    const InGameParameter& GetParameter() const { return InGameParameter::Shipped(); }
    void ChangeNoteSpeed(float delta);
    void ChangeLatency(float delta);
    void ApplyNoteSpeed(float value) { _playScreen->play->SetNoteSpeed(value); }
    void ApplyLatency(float value) { _playScreen->play->SetLatency(value); }

    void OnPreviewTap(double time);  // when it happened, on the steady clock
    Task<> LeaveAsync();
    void EndOptionPreview() { _liveSession->IsOptionPreview = false; }

  private:
    Inject<LiveSessionRecord> _liveSession;
    Inject<G91_02Model> _playScreen;
};

}  // namespace game
