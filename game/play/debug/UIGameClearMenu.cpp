#include "game/play/debug/UIGameClearMenu.h"

#include <charconv>

namespace game {

namespace {

int Read(const Ref<InputField>& field) {
    const std::string text = field->GetText();
    int number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

}  // namespace

void UIGameClearMenu::Wake() {
    PlayPanel::Wake();
    for (const auto& field : {_inputScore, _inputCurrentCombo, _inputMaxCombo, _inputPerfectNum, _inputGreatNum,
                              _inputGoodNum, _inputBadNum, _inputMissNum}) {
        field->check = [](const std::string&, int, char32_t letter) {
            return letter >= '0' && letter <= '9' ? letter : 0;
        };
        field->Ended.Subscribe(this, [this, field](const std::string&) {
            field->SetText(std::to_string(Read(field)));
            LimitCombo();
        });
    }
}

void UIGameClearMenu::LimitCombo() {
    if (Read(_inputCurrentCombo) > Read(_inputMaxCombo)) _inputCurrentCombo->SetText(_inputMaxCombo->GetText());
}

void UIGameClearMenu::ClearWithCounts() {
    _play->CallConditionalGameClear(Read(_inputScore), Read(_inputCurrentCombo), Read(_inputMaxCombo),
                                    Read(_inputPerfectNum), Read(_inputGreatNum), Read(_inputGoodNum),
                                    Read(_inputBadNum), Read(_inputMissNum));
}

}  // namespace game
