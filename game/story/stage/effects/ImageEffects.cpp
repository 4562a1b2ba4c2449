#include "game/story/stage/effects/ImageEffects.h"

#include "engine/core/World.h"
#include "game/story/stage/effects/RuleTextures.h"

namespace game {

bool EffectPicture::Give(Material& material, PropertyId texture, PropertyId area, const std::string& address) {
    if (_address != address) {
        _address = address;
        _sprite = address.empty() ? nullptr : Pictures::Load(address);
    }
    if (!_sprite || _sprite->IsLoading()) return false;
    material.Set(texture, _sprite->texture);
    material.Set(area, Vec4(_sprite->uv.min, _sprite->uv.Size()));
    return true;
}

// ---- Covers

void ColorFade::Process(const TexturePtr&, const View& view) {
    static auto& whole = *new Batch([] {
        Mesh mesh;
        mesh.AddBox({{-1, -1}, {1, 1}}, {});
        Batch batch;
        batch.Add(mesh);
        return batch;
    }());
    Draw(whole, {.matrix = Mat4(1), .target = view.target, .area = view.area}, color.WithAlpha(strength));
}

void RuleFade::Process(const TexturePtr&, const View& view) {
    const TexturePtr rule = FindRuleTexture(ruleTexture);
    Material material("RuleFade");
    material.Enable("COVER");
    material.Set("_RuleTex", rule);
    material.Set("_Vague", vague);
    material.Set("_Color", color);
    material.Set("_Strength", strength);
    Blit(rule, view, material);
}

// ---- Colours

static void ChangeTone(const TexturePtr& picture, const View& view, std::string_view tone, Material material,
                       float strength) {
    if (!tone.empty()) material.Enable(tone);
    material.Set("_Strength", strength);
    Blit(picture, view, material);
}

void Grayscale::Process(const TexturePtr& picture, const View& view) {
    Material material("PictureTone", Blend::Replace);
    const bool hasRamp = _ramp.Give(material, "_RampTex", "_RampArea", textureRamp);
    material.Set("_RampOffset", rampOffset);
    ChangeTone(picture, view, hasRamp ? "RAMP" : "GREY", std::move(material), strength);
}

void SepiaTone::Process(const TexturePtr& picture, const View& view) {
    ChangeTone(picture, view, "SEPIA", Material("PictureTone", Blend::Replace), strength);
}

void NegaPosi::Process(const TexturePtr& picture, const View& view) {
    ChangeTone(picture, view, "", Material("PictureTone", Blend::Replace), strength);
}

void ScreenOverlay::Process(const TexturePtr& picture, const View& view) {
    constexpr const char* modes[] = {"ADD", "SCREEN", "MULTIPLY", "", "ALPHA"};
    Material material("PictureOverlay", Blend::Replace);
    if (const std::string_view mode = modes[int(blendMode)]; !mode.empty()) material.Enable(mode);
    if (!_over.Give(material, "_Overlay", "_OverlayArea", texture)) material.Enable("LAMP");
    material.Set("_Intensity", intensity * strength);
    Blit(picture, view, material);
}

// ---- Sharpness and light

// So much of a picture over what the view shows already.
static void Mix(const TexturePtr& picture, const View& view, float share, Blend blend = Blend::Normal) {
    Material material("PictureMix", blend);
    material.Set("_Strength", share);
    Blit(picture, view, material);
}

void Blur::Process(const TexturePtr& picture, const View& view) {
    const float reach = blurSize * std::exp2(downsample) * std::max(blurIterations, 1.0f) * PixelsOf(picture, view) *
                        (blurType == BlurType::NarrowGauss ? 0.5f : 1.0f);
    const float radius = reach * 0.7f * strength;
    // The blurred copy has half the pixels: it comes in softly, before its radius can be seen.
    Mix(Blurred(picture, radius), view, std::min(radius / 3, 1.0f));
}

void Mosaic::Process(const TexturePtr& picture, const View& view) {
    const float side = std::ceil(size * PixelsOf(picture, view) * strength);
    if (side <= 1) return;
    Material material("Mosaic", Blend::Replace);
    material.Set("_Squares", picture->Size().x / side);
    Blit(side > 4 ? TexturePtr(Blurred(picture, side / 2)) : picture, view, material);
}

void Bloom::Process(const TexturePtr& picture, const View& view) {
    Material bright("PictureLight", Blend::Replace);
    bright.Set("_Threshold", threshold);
    bright.Set("_Intensity", intensity * strength);
    const Vec2 size = glm::max(picture->Size() / (resolution == BloomResolution::Low ? 4.0f : 2.0f), Vec2(1));
    const auto light = RenderTexture::Temporary(int(size.x), int(size.y));
    Blit(picture, {.target = light}, bright);
    const float reach = (blurSize + float(std::max(blurIterations, 1))) * 10 *
                        (blurType == BloomBlurType::Narrow ? 0.5f : 1.0f);
    Mix(Blurred(light, reach * PixelsOf(light, view)), view, 1, Blend::Screen);
}

void MotionBlur::Process(const TexturePtr& picture, const View& view) {
    const bool isNew = !_trace || _trace->Size() != picture->Size() || _trace->Generation() != _generation;
    if (isNew) {
        _trace = std::make_shared<RenderTexture>(int(picture->Size().x), int(picture->Size().y));
        _generation = _trace->Generation();
    } else if (extraBlur) {
        const auto soft = Blurred(_trace, PixelsOf(picture, view));
        Blit(soft, {.target = _trace}, Material("Copy", Blend::Replace));
    }
    const float stays = std::pow(std::clamp(blurAmount, 0.0f, 0.92f) * strength, World::Current().time.delta * 60);
    Mix(picture, {.target = _trace}, isNew ? 1 : 1 - stays);
    Blit(_trace, view, Material("Copy", Blend::Replace));
}

// ---- Places

void FishEye::Process(const TexturePtr& picture, const View& view) {
    Material material("PictureBend", Blend::Replace);
    material.Enable("LENS");
    material.Set("_Bulge", Vec4(Vec2(strengthX, strengthY) * 0.8f * strength, 0, 0));
    Blit(picture, view, material);
}

static void Turn(const TexturePtr& picture, const View& view, Vec2 center, Vec2 radius, float degrees, bool pulls) {
    Material material("PictureBend", Blend::Replace);
    if (pulls) material.Enable("PULL");
    material.Set("_CenterRadius", Vec4(center, glm::max(radius, Vec2(0.001f))));
    material.Set("_Angle", glm::radians(degrees));
    Blit(picture, view, material);
}

void Twirl::Process(const TexturePtr& picture, const View& view) {
    Turn(picture, view, center, radius, angle * strength, false);
}

void Vortex::Process(const TexturePtr& picture, const View& view) {
    Turn(picture, view, center, radius, angle * strength, true);
}

}  // namespace game
