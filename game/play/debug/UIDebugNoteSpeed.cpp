#include "game/play/debug/UIDebugNoteSpeed.h"

#include "engine/data/Format.h"

namespace game {

Task<> UIDebugNoteSpeed::Start() {
    const InGameParameter& tuning = _play->Parameter();
    _slider->SetRange(tuning.MinNoteSpeed, tuning.MaxNoteSpeed);
    _slider->SetValue(tuning.GetNoteSpeed());
    _slider->value.SubscribeChanges(this, [this](float speed) { OnChanged(speed); });
    Show();
    return {};
}

void UIDebugNoteSpeed::OnChanged(float speed) {
    _slider->SetValue(std::nearbyint(speed / 0.1f) * 0.1f);
    _play->SetNoteSpeed(_slider->Value());
    Show();
}

void UIDebugNoteSpeed::Show() {
    _valueText->SetText(*Format("NoteSpeed : {0:F1}({1:F3}sec)", _slider->Value(), _play->NoteArrivalSeconds));
}

}  // namespace game
