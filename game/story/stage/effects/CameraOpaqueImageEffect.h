// Beside a canvas: changes all that lies behind it, or a part of it, as if seen through coloured or uneven glass.
//
//   glass.StartImageEffect({.name = "Blur"}, 0.5f, end);
#pragma once

#include "game/story/stage/effects/ImageEffectBase.h"

namespace game {

// What is seen through. Saves keep it.
struct OpaqueImage {
    std::string name;                // one of Names(); anything else shows nothing
    std::string around;              // who on the stage is in its middle and takes it along
    Vec2 position{0.5f};             // its middle, as a share of the window
    Vec2 size{0};                    // in units of the design; no width: all
    std::optional<float> parameter;  // Blur: 0.25 is a usual one; Mosaic: squares along the longer side, usually 100
    FIELDS(OpaqueImage, (), name, around, position, size, parameter)
};

class AdvGraphicManager;

class CameraOpaqueImageEffect : public Component {
  public:
    static std::vector<std::string> Names();

    // Each calls `end` once: also when the next one takes over.
    void StartImageEffect(const OpaqueImage& image, float fadeTime, std::function<void()> end = {});
    void StopImageEffect(float fadeTime, std::function<void()> end = {});
    void EffectSkip() {
        if (_effect) _effect->SkipFade();
    }

    OpaqueImage Shown() const { return _isLeaving ? OpaqueImage() : _image; }  // or about to be; no name: nothing

  private:
    void Wake() override;
    void LateUpdate() override;
    void Show(const View& view) const;
    FIELDS(CameraOpaqueImageEffect, ())

    Inject<AdvGraphicManager> _graphics;
    OpaqueImage _image;
    bool _isLeaving = false;
    Ref<ImageEffectBase> _effect;
};

}  // namespace game
