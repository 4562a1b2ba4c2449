#include "game/story/stage/effects/CameraOpaqueImageEffect.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "game/story/stage/AdvGraphicManager.h"
#include "game/story/stage/effects/ImageEffectPatterns.h"
#include "game/story/stage/effects/ImageEffects.h"

namespace game {

namespace {

constexpr std::pair<std::string_view, std::string_view> effects[] = {
    {"Grayscale", "GrayScale"}, {"Sepia", "Sepia"}, {"Negaposi", "NegaPosi"}, {"Blur", "Blur"}, {"Mosaic", "Mosaic"}};

void SetParameter(ImageEffectBase& effect, std::optional<float> parameter) {
    if (auto* blur = dynamic_cast<Blur*>(&effect)) blur->blurSize = 12 * parameter.value_or(0.25f);
    if (auto* mosaic = dynamic_cast<Mosaic*>(&effect)) mosaic->size = 640 / std::max(parameter.value_or(100), 1.0f);
}

}  // namespace

std::vector<std::string> CameraOpaqueImageEffect::Names() {
    std::vector<std::string> names;
    for (const auto& [name, pattern] : effects) names.emplace_back(name);
    return names;
}

void CameraOpaqueImageEffect::Wake() {
    Get<Canvas>()->Drawing.Subscribe(this, [this](const View& view) { Show(view); });
}

void CameraOpaqueImageEffect::LateUpdate() {
    const AdvGraphicObject* picture = _image.around.empty() ? nullptr : _graphics->FindObject(_image.around);
    const CameraRoot* camera =
        picture ? _graphics->Cameras().FindCameraByLayer(picture->Layer()->GetObject().layer) : nullptr;
    if (!camera) return;
    _image.position = camera->GetCamera().ToPixels(picture->RenderObject()->Middle()) / Ui::Current().WindowSize();
}

void CameraOpaqueImageEffect::Show(const View& view) const {
    if (!_effect || _effect->strength <= 0) return;
    View part{.target = view.target};
    if (_image.size.x > 0) {
        const Vec2 window = Ui::Current().WindowSize(), half = _image.size * Get<Canvas>()->Scale() * 0.5f;
        const Vec2 middle = _image.position * window;
        part.area = {glm::clamp(glm::round(middle - half), Vec2(0), window),
                     glm::clamp(glm::round(middle + half), Vec2(0), window)};
        if (part.area.Size().x < 1 || part.area.Size().y < 1) return;
    }
    _effect->Render(Grab(part), part);
}

void CameraOpaqueImageEffect::StartImageEffect(const OpaqueImage& image, float fadeTime, std::function<void()> end) {
    const auto known = std::ranges::find(effects, image.name, [](const auto& entry) { return entry.first; });
    if (known == std::end(effects)) {
        if (end) end();
        return;
    }
    _image = image;
    _isLeaving = false;
    bool wasEnabled = false;
    ImageEffectBase* effect = ImageEffectPatterns::GetOrAddEffect(known->second, GetObject(), wasEnabled);
    if (_effect != effect) {  // it takes over from the one before, and the picture is never seen without both
        effect->strength = _effect ? _effect->strength : 0;
        if (_effect) GetObject().Remove(*_effect);
        _effect = *effect;
    }
    SetParameter(*effect, image.parameter);
    effect->FadeTo(1, fadeTime, Clock::Game, std::move(end), Ease::OutQuad);
}

void CameraOpaqueImageEffect::StopImageEffect(float fadeTime, std::function<void()> end) {
    _isLeaving = true;
    if (_effect) _effect->FadeAway(fadeTime, Clock::Game, std::move(end), Ease::InCubic);
    else if (end) end();
}

}  // namespace game
