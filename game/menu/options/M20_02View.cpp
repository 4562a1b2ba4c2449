#include "game/menu/options/M20_02View.h"

#include "engine/data/Format.h"
#include "game/sound/SoundController.h"

namespace game {

Task<> M20_02View::Start() {
    _toggleVibration->value.SubscribeChanges(this, [this](bool on) { _model->SetVibrationEnabled(on); });
    _toggleCutIn->value.SubscribeChanges(this, [this](bool on) { _model->SetSkillCutInEnabled(on); });
    _toggleSe->value.SubscribeChanges(this, [this](bool on) { _model->SetSeMuted(!on); });
    _toggleVoice->value.SubscribeChanges(this, [this](bool on) { _model->SetVoiceMuted(!on); });
    return SceneView::Start();
}

// The calibration has stopped the music.
void M20_02View::PlatformOnEnable() { _model->GetSoundController()->PlayBgm("mu_qex_homebgm", "mu_home", 1); }

Task<> M20_02View::PlatformOnFocus(bool) {
    ShowOptions();
    return {};
}

void M20_02View::ShowOptions() {
    const InGameParameter& parameter = _model->GetParameter();
    _toggleVibration->SetOn(parameter.GetVibrationEnabled());
    _toggleCutIn->SetOn(parameter.GetSkillCutInEnabled());
    _toggleSe->SetOn(!_model->IsSeMuted());
    _toggleVoice->SetOn(!_model->IsVoiceMuted());
    _textNoteSpeed->SetText(*Format("{0:0.0}", parameter.GetNoteSpeed()));
    _textNoteLatency->SetText(*Format("{0:0.0;-0.0}", parameter.GetLatency()));
}

void M20_02View::OnClickDefault() {
    _model->ResetToDefaults();
    ShowOptions();
}

}  // namespace game
