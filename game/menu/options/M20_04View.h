// The timing calibration: tap along, and turn the two settings until it feels right.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/app/SceneView.h"
#include "game/menu/options/TimingCalibrationModel.h"

namespace game {

class M20_04View : public ScreenView<TimingCalibrationModel> {
    Ref<Button> _buttonClose, _buttonSave, _tapArea;
    Ref<Text> _noteSpeedText, _noteLatencyText;
    Ref<Button> _noteSpeedDownButton, _noteSpeedUpButton;
    Ref<Button> _noteLatencyDownButton, _noteLatencyLittleDownButton, _noteLatencyLittleUpButton, _noteLatencyUpButton;
    Ref<InputField> _keys;  // where there are any
    Ref<Object> _keysRow;
    FIELDS(M20_04View, (SceneView), _buttonClose, _buttonSave, _tapArea, _noteSpeedText, _noteLatencyText,
           _noteSpeedDownButton, _noteSpeedUpButton, _noteLatencyDownButton, _noteLatencyLittleDownButton,
           _noteLatencyLittleUpButton, _noteLatencyUpButton, _keys, _keysRow)

    Task<> Start() override;
    void PlatformOnAnimInCompleted() override { _model->FadeInAsync(0.5f); }
    void StepNoteSpeed(float delta);
    void StepLatency(float delta);
    void OfferKeys();
    Task<> CloseAsync();
    Task<> SaveAsync() { return _model->LeaveAsync(); }  // every step is stored already

    float _entryNoteSpeed = 0, _entryLatency = 0;
};

}  // namespace game
