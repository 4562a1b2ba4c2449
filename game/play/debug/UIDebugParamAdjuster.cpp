#include "game/play/debug/UIDebugParamAdjuster.h"

#include <charconv>

#include "engine/core/Log.h"

namespace game {

void UIDebugParamAdjuster::Wake() {
    _inputField->check = [](const std::string&, int, char32_t letter) {
        return (letter >= '0' && letter <= '9') || letter == '-' || letter == '.' ? letter : 0;
    };
    _inputField->Ended.Subscribe(this, [this](const std::string&) { AddValue(0); });
}

void UIDebugParamAdjuster::AddValue(float delta) {
    const std::string text = _inputField->GetText();
    const auto end = text.data() + text.size();
    float value = 0;
    const bool isNumber = std::from_chars(text.data(), end, value).ptr == end;
    UpdateValue((isNumber ? value : 0) + delta);
}

void UIDebugParamAdjuster::UpdateValue(float value) {
    CurrentValue = std::max(std::min(value, float(_maxValue)), float(_minValue));
    _inputField->SetText(Join(CurrentValue));
    OnChangedValueEvent(CurrentValue);
}

}  // namespace game
