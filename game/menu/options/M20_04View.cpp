#include "game/menu/options/M20_04View.h"

#include "engine/data/Format.h"
#include "engine/ui/Ui.h"
#include "game/play/view/PlayFingers.h"

namespace game {

Task<> M20_04View::Start() {
    co_await SceneView::Start();
    _entryNoteSpeed = _model->GetParameter().GetNoteSpeed();
    _entryLatency = _model->GetParameter().GetLatency();

    _buttonClose->Clicked.Subscribe(this, [this] { CloseAsync(); });
    _buttonSave->Clicked.Subscribe(this, [this] { SaveAsync(); });
    for (const auto& [button, delta] : {std::pair(_noteSpeedDownButton, -0.1f), {_noteSpeedUpButton, 0.1f}})
        button->Clicked.Subscribe(this, [this, delta] { StepNoteSpeed(delta); });
    for (const auto& [button, delta] : {std::pair(_noteLatencyDownButton, -1.f), {_noteLatencyLittleDownButton, -0.1f},
                                        {_noteLatencyLittleUpButton, 0.1f}, {_noteLatencyUpButton, 1.f}})
        button->Clicked.Subscribe(this, [this, delta] { StepLatency(delta); });
    StepNoteSpeed(0);
    StepLatency(0);

    _tapArea->PointerDown.Subscribe(this, [this](const Pointer& tap) { _model->OnPreviewTap(tap.time); });
    // Who plays with keys has another latency than who taps.
    Ui::Current().KeyPressed.Subscribe(this, [this](const InputEvent& key) {
        if (key.key != Key::Escape && !key.repeated) _model->OnPreviewTap(key.time);
    });
    OfferKeys();
}

// Four different letters, or the old ones stay.
void M20_04View::OfferKeys() {
    _keysRow->SetActive(Screen::Current()->HasKeys());
    _keys->SetText(PlayFingers::GetKeyLetters());
    _keys->check = [](const std::string& text, int, char32_t letter) {
        const char32_t key = letter >= 'a' && letter <= 'z' ? letter - 'a' + 'A' : letter;
        return key >= 'A' && key <= 'Z' && text.find(char(key)) == text.npos ? key : 0;
    };
    _keys->Selected.Subscribe(this, [this] { _keys->SetText(""); });
    _keys->Ended.Subscribe(this, [this](const std::string& letters) {
        if (letters.size() == 4) PlayFingers::SetKeyLetters(letters);
        _keys->SetText(PlayFingers::GetKeyLetters());
    });
}

void M20_04View::StepNoteSpeed(float delta) {
    _model->ChangeNoteSpeed(delta);
    const InGameParameter& tuning = _model->GetParameter();
    const float speed = tuning.GetNoteSpeed();
    _noteSpeedText->SetText(*Format("{0:0.0}", speed));
    _noteSpeedDownButton->SetInteractable(speed > tuning.MinNoteSpeed);
    _noteSpeedUpButton->SetInteractable(speed < tuning.MaxNoteSpeed);
}

void M20_04View::StepLatency(float delta) {
    _model->ChangeLatency(delta);
    const float latency = _model->GetParameter().GetLatency(), limit = _model->GetParameter().NoteLatencyLimitAbs;
    _noteLatencyText->SetText(*Format("{0:0.0;-0.0}", latency));
    for (const auto& button : {_noteLatencyDownButton, _noteLatencyLittleDownButton})
        button->SetInteractable(latency > -limit);
    for (const auto& button : {_noteLatencyUpButton, _noteLatencyLittleUpButton})
        button->SetInteractable(latency < limit);
}

Task<> M20_04View::CloseAsync() {
    _model->ApplyNoteSpeed(_entryNoteSpeed);
    _model->ApplyLatency(_entryLatency);
    return SaveAsync();
}

}  // namespace game
