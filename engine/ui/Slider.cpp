#include "engine/ui/Slider.h"

namespace engine {

void ShowShare(const Ref<Object>& fill, const Ref<Object>& handle, float share) {
    if (fill) {
        Transform& transform = fill->transform;
        const float thickness = fill->Parent()->transform.Size().y;
        fill->SetActive(share > 0);
        transform.SetPivot({0, 0.5f});
        transform.SetAnchors({0, 0}, {share, 1});
        transform.SetSizeDelta({thickness * (1 - share), 0});
        transform.SetAnchoredPosition({0, 0});
    }
    if (handle) {
        Transform& transform = handle->transform;
        const float width = transform.Size().x;
        transform.SetAnchors({share, 0.5f}, {share, 0.5f});
        transform.SetAnchoredPosition({width * (0.5f - share), 0});
    }
}

void Slider::Wake() {
    value = Snap(_value);
    Show();
}

float Slider::Snap(float wanted) const {
    if (_step > 0) wanted = _min + std::round((wanted - _min) / _step) * _step;
    return std::clamp(wanted, _min, std::max(_min, _max));
}

void Slider::SetValue(float wanted) {
    wanted = Snap(wanted);
    if (wanted == Value()) return;
    _value = wanted;
    value = wanted;
    Show();
}

void Slider::SetRange(float min, float max) {
    _min = min;
    _max = max;
    SetValue(Value());
    Show();
}

void Slider::SetStep(float step) {
    _step = step;
    SetValue(Value());
}

void Slider::Follow(const Pointer& pointer) {
    if (!IsInteractable()) return;
    const Box rect = GetObject().transform.Rect();
    const float end = _handle ? _handle->transform.Size().x / 2 : 0;
    const float share = (ToRect(pointer.position).x - rect.min.x - end) / std::max(rect.Size().x - 2 * end, 1.f);
    SetValue(_min + (_max - _min) * std::clamp(share, 0.f, 1.f));
}

void Slider::Show() { ShowShare(_filled, _handle, _max > _min ? (Value() - _min) / (_max - _min) : 0); }

void Gauge::SetValue(float value, float seconds) {
    value = std::clamp(value, 0.f, 1.f);
    _move.Kill();
    const auto show = [this](float share) {
        _value = share;
        ShowShare(_filled, {}, share);
    };
    if (seconds <= 0) show(value);
    else _move = TweenTo<float>(this, _value, value, seconds, show);
}

}  // namespace engine
