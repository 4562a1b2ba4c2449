// What the picture of a story's camera can be put through. Another effect is a class such as these; its name for writers
// stands in ImageEffectPatterns.cpp.
//
// Sizes are in units of which the window's longer side has 640.
#pragma once

#include "engine/data/Json.h"
#include "engine/render/Pictures.h"
#include "game/story/stage/effects/ImageEffectBase.h"

namespace game {

// A picture by its address, for a shader.
class EffectPicture {
  public:
    // False while there is none.
    bool Give(Material& material, PropertyId texture, PropertyId area, const std::string& address);

  private:
    std::string _address;
    SpritePtr _sprite;
};

template <class Effect>
class ImageEffectWithValues : public ImageEffectBase {
    std::string ValuesAsText() const final { return WriteJson(static_cast<const Effect&>(*this)); }
    void ReadValues(const std::string& text) final { ReadJsonInto(static_cast<Effect&>(*this), text); }
};

// ---- Covers: they lie over all other effects

class ColorFade : public ImageEffectWithValues<ColorFade> {
  public:
    Color color{0, 0, 0, 0};
    FIELDS(ColorFade, (ImageEffectBase), color)

  private:
    bool IsCover() const override { return true; }
    void Process(const TexturePtr& picture, const View& view) override;
};

// The colour comes first where a grey mask is dark.
class RuleFade : public ImageEffectWithValues<RuleFade> {
  public:
    std::string ruleTexture;  // RuleTextures.h
    float vague = 0.2f;       // width of the soft edge
    Color color{0, 0, 0, 0};
    FIELDS(RuleFade, (ImageEffectBase), ruleTexture, vague, color)

  private:
    bool IsCover() const override { return true; }
    void Process(const TexturePtr& picture, const View& view) override;
};

// ---- Colours

class Grayscale : public ImageEffectWithValues<Grayscale> {
  public:
    std::string textureRamp;  // a picture's address: other colours from dark to light, left to right
    float rampOffset = 0;     // makes the picture lighter or darker first
    FIELDS(Grayscale, (ImageEffectBase), textureRamp, rampOffset)

  private:
    void Process(const TexturePtr& picture, const View& view) override;
    EffectPicture _ramp;
};

class SepiaTone : public ImageEffectWithValues<SepiaTone> {
  public:
    FIELDS(SepiaTone, (ImageEffectBase))

  private:
    void Process(const TexturePtr& picture, const View& view) override;
};

class NegaPosi : public ImageEffectWithValues<NegaPosi> {
  public:
    FIELDS(NegaPosi, (ImageEffectBase))

  private:
    void Process(const TexturePtr& picture, const View& view) override;
};

enum class OverlayBlend { Additive, ScreenBlend, Multiply, Overlay, AlphaBlend };
ENUM_NAMES(OverlayBlend, Additive, ScreenBlend, Multiply, Overlay, AlphaBlend)

// A second picture over the first. Without one it is a lamp: light in the middle, dusk in the corners.
class ScreenOverlay : public ImageEffectWithValues<ScreenOverlay> {
  public:
    OverlayBlend blendMode = OverlayBlend::Overlay;
    float intensity = 1;
    std::string texture;  // a picture's address
    FIELDS(ScreenOverlay, (ImageEffectBase), blendMode, intensity, texture)

  private:
    void Process(const TexturePtr& picture, const View& view) override;
    EffectPicture _over;
};

// ---- Sharpness and light

enum class BlurType { StandardGauss, NarrowGauss };
ENUM_NAMES(BlurType, StandardGauss, NarrowGauss)

class Blur : public ImageEffectWithValues<Blur> {
  public:
    float downsample = 1;      // doubles the reach so many times
    float blurSize = 3;        // the reach of one round
    float blurIterations = 2;  // rounds
    BlurType blurType = BlurType::StandardGauss;
    FIELDS(Blur, (ImageEffectBase), downsample, blurSize, blurIterations, blurType)

  private:
    void Process(const TexturePtr& picture, const View& view) override;
};

class Mosaic : public ImageEffectWithValues<Mosaic> {
  public:
    float size = 8;  // of a square
    FIELDS(Mosaic, (ImageEffectBase), size)

  private:
    void Process(const TexturePtr& picture, const View& view) override;
};

enum class BloomResolution { Low, High };
ENUM_NAMES(BloomResolution, Low, High)
enum class BloomBlurType { Standard, Narrow };
ENUM_NAMES(BloomBlurType, Standard, Narrow)

// Bright places glow.
class Bloom : public ImageEffectWithValues<Bloom> {
  public:
    float threshold = 0.25f;  // what is darker doesn't glow
    float intensity = 0.75f;
    float blurSize = 1;
    BloomResolution resolution = BloomResolution::Low;
    int blurIterations = 1;
    BloomBlurType blurType = BloomBlurType::Standard;
    FIELDS(Bloom, (ImageEffectBase), threshold, intensity, blurSize, resolution, blurIterations, blurType)

  private:
    void Process(const TexturePtr& picture, const View& view) override;
};

// What moves leaves a trace.
class MotionBlur : public ImageEffectWithValues<MotionBlur> {
  public:
    float blurAmount = 0.8f;  // how much of the former picture stays after 1/60 s, up to 0.92
    bool extraBlur = false;   // the trace is soft
    FIELDS(MotionBlur, (ImageEffectBase), blurAmount, extraBlur)

  private:
    void OnDisable() override { _trace = nullptr; }
    void Process(const TexturePtr& picture, const View& view) override;

    RenderTexturePtr _trace;
    int _generation = 0;
};

// ---- Places

// As through the eye of a fish: the middle comes nearer.
class FishEye : public ImageEffectWithValues<FishEye> {
  public:
    float strengthX = 0.5f, strengthY = 0.5f;
    FIELDS(FishEye, (ImageEffectBase), strengthX, strengthY)

  private:
    void Process(const TexturePtr& picture, const View& view) override;
};

// Turns what is around a point.
class Twirl : public ImageEffectWithValues<Twirl> {
  public:
    Vec2 radius{0.3f, 0.3f};
    float angle = 50;  // degrees
    Vec2 center{0.5f, 0.5f};
    FIELDS(Twirl, (ImageEffectBase), radius, angle, center)

  private:
    void Process(const TexturePtr& picture, const View& view) override;
};

// The same, and draws it in.
class Vortex : public ImageEffectWithValues<Vortex> {
  public:
    Vec2 radius{0.4f, 0.4f};
    float angle = 50;
    Vec2 center{0.5f, 0.5f};
    FIELDS(Vortex, (ImageEffectBase), radius, angle, center)

  private:
    void Process(const TexturePtr& picture, const View& view) override;
};

}  // namespace game
