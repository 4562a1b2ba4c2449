#include "engine/ui/Toggle.h"

#include "engine/core/Log.h"
#include "engine/ui/CanvasGroup.h"

namespace engine {

namespace {
constexpr std::string_view all = "all";
}

void Toggle::Author() {
    Button::Author();
    if (!_group) _group = GetInParent<ToggleGroup>();
}

void Toggle::Wake() {
    value = _isOn;
    if (_group) _group->Enter(*this);
    ShowValue(_isOn);
}

void Toggle::OnEnable() {
    Button::OnEnable();
    _slide.Kill();
    ShowValue(_isOn);
}

void Toggle::OnClick(const Pointer& pointer) {
    if (!IsInteractable() || IsBusy()) return;
    if (!_isOn || !_group || _group->_many || _group->_allowsNone) SetOn(!_isOn);
    Button::OnClick(pointer);
}

void Toggle::SetOn(bool on) {
    if (_isOn == on) return;
    if (on && _group && !_group->_many) _group->Switch([](const Toggle&) { return false; });
    _isOn = on;
    _slide.Kill();
    if (!IsActiveAndEnabled()) ShowValue(on);
    else _slide = TweenTo<float>(this, _share, on ? 1.f : 0.f, _fadeSeconds * 1.5f, [this](float share) { ShowValue(share); });
    value = on;
    if (_group) _group->Report(*this);
}

void Toggle::ShowValue(float share) {
    _share = share;
    const auto show = [](const Ref<Object>& look, float alpha) {
        if (!look) return;
        look->SetActive(alpha > 0);
        look->GetOrAdd<CanvasGroup>().SetAlpha(alpha);
    };
    show(_onLook, share);
    show(_offLook, _onLook ? 1 : 1 - share);  // stays below the other one while that fades in
    if (_onLook && _offLook && share == 1) _offLook->SetActive(false);
    if (!_knob) return;
    Transform& knob = _knob->transform;
    const float y = knob.AnchorMin().y;
    knob.SetPivot({share, knob.Pivot().y});
    knob.SetAnchors({share, y}, {share, knob.AnchorMax().y});
}

Toggle* ToggleGroup::On() const {
    for (const Ref<Toggle>& toggle : _toggles)
        if (toggle && toggle->IsOn()) return toggle.Get();
    return nullptr;
}

void ToggleGroup::Enter(Toggle& toggle) {
    std::erase_if(_toggles, [](auto& each) { return !each; });
    _toggles.push_back(&toggle);
    if (toggle.IsOn() && !_many) choice = toggle._option;
}

void ToggleGroup::Choose(std::string_view option) {
    for (const Ref<Toggle>& toggle : std::vector(_toggles))
        if (toggle && toggle->_option == option) toggle->SetOn(true);
}

// Switches all toggles without a word about each.
template <class Wanted>
void ToggleGroup::Switch(Wanted wanted) {
    const bool wasSwitching = std::exchange(_isSwitching, true);
    const ScopeGuard done([this, wasSwitching] { _isSwitching = wasSwitching; });
    for (const Ref<Toggle>& toggle : std::vector(_toggles))
        if (toggle) toggle->SetOn(wanted(*toggle));
}

void ToggleGroup::Report(const Toggle& toggle) {
    if (_isSwitching) return;
    if (!_many) {
        choice = toggle.IsOn() ? toggle._option : "";
        return;
    }
    if (toggle._option == all) Switch([on = toggle.IsOn()](const Toggle&) { return on; });
    ShowAll();
    Changed.Raise();
}

void ToggleGroup::ShowAll() {
    Switch([none = Off().empty()](const Toggle& each) { return each._option == all ? none : each.IsOn(); });
}

std::vector<std::string> ToggleGroup::Options() const {
    std::vector<std::string> options;
    for (const Ref<Toggle>& toggle : _toggles)
        if (toggle) options.push_back(toggle->_option);
    return options;
}

std::vector<std::string> ToggleGroup::Off() const {
    std::vector<std::string> off;
    for (const Ref<Toggle>& toggle : _toggles)
        if (toggle && !toggle->IsOn() && toggle->_option != all) off.push_back(toggle->_option);
    return off;
}

void ToggleGroup::SetOff(const std::vector<std::string>& options) {
    Switch([&](const Toggle& each) { return std::ranges::find(options, each._option) == options.end(); });
    ShowAll();
}

Toggle& ToggleGroup::Add(std::string option) {
    for (const Toggle* pattern : GetObject().GetInChildren<Toggle>(true)) {
        if (!pattern->GetObject().IsTemplateSelf()) continue;
        const BuildScope building;  // it wakes with its option
        Toggle& toggle = *pattern->GetObject().Clone().Get<Toggle>();
        toggle._option = std::move(option);
        toggle._group = this;
        _added.push_back(&toggle);
        return toggle;
    }
    throw std::runtime_error(Join("'", GetObject().name, "' has no toggle with template=\"true\" to copy"));
}

void ToggleGroup::Clear() {
    for (const Ref<Toggle>& toggle : std::exchange(_added, {}))
        if (toggle) toggle->GetObject().DestroyNow();
    choice = "";
}

}  // namespace engine
