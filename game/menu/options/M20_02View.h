// The options of the live.
#pragma once

#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"
#include "game/menu/options/LiveOptionsModel.h"

namespace game {

class M20_02View : public ScreenView<LiveOptionsModel> {
    Ref<Toggle> _toggleVibration, _toggleCutIn, _toggleSe, _toggleVoice;
    Ref<Text> _textNoteSpeed, _textNoteLatency;
    FIELDS(M20_02View, (SceneView), _toggleVibration, _toggleCutIn, _toggleSe, _toggleVoice, _textNoteSpeed,
           _textNoteLatency)
    METHODS(M20_02View, SceneView, OnClickDefault, OnClickReturn)

    Task<> Start() override;
    void PlatformOnEnable() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowOptions();

    void OnClickDefault();
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }
};

}  // namespace game
