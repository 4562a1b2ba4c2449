// Changes the finished picture of the camera beside it. The effects are in ImageEffects.h; each keeps its values in
// public fields, which clips may move and saves keep.
#pragma once

#include "engine/data/Binary.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Camera.h"
#include "game/Game.h"

namespace game {

class ImageEffectBase : public Component, public CameraEffect {
  public:
    float strength = 1;  // 0: the picture as it is, 1: all that the other values say
    FIELDS(ImageEffectBase, (), strength)
    bool isLeaving = false;  // goes when the clip that drives it is over

    void Render(const TexturePtr& picture, const View& view) final {
        if (strength > 0) Process(picture, view);
    }

    // Whoever changed its strength before ends where it is. `end` is called once, whatever ends it.
    void FadeTo(float goal, float seconds, Clock clock, std::function<void()> end, Ease ease = Ease::Linear);
    // To nothing, and then it removes itself, unless a newer fade has kept it.
    void FadeAway(float seconds, Clock clock, std::function<void()> end, Ease ease = Ease::Linear);
    void SkipFade() { Tween(_fade).Complete(); }
    void StopFade();  // where it is

    void Write(BinaryWriter& writer);
    void Read(BinaryReader& reader);

  protected:
    virtual void Process(const TexturePtr& picture, const View& view) = 0;
    virtual std::string ValuesAsText() const = 0;
    virtual void ReadValues(const std::string& text) = 0;

    // For sizes: so many pixels of the picture are one unit, and an effect looks the same in every window.
    static float PixelsOf(const TexturePtr& picture, const View& view);

  private:
    void OnDestroy() override { EndFade(); }
    void EndFade();
    void Fade(float goal, float seconds, Clock clock, std::function<void()> end, Ease ease, bool isLast);

    Tween _fade;
    float _goal = 1;
    std::function<void()> _end;
};

}  // namespace game
