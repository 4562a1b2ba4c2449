// Shows pictures one after the other, each softly: logos, credits. It lies on a MoviePlayer, and films play in between. A tap
// shortens what may be shortened.
//
//   <MoviePlayer fit="Cover" add="CanvasFadeTextureStream">
//     <fadeTexture texture="pictures/background/cafe" duration="1.5"/>
//     <fadeTexture moviePath="movies/how_to_tap.mp4"/>
//   </MoviePlayer>
//
// In a template for the stage (FileType Custom2D) it plays as soon as a row draws it.
#pragma once

#include "engine/ui/Control.h"
#include "game/story/stage/AdvGraphicObjectCustom2D.h"

namespace game {

struct FadeTextureInfo {
    std::string texture, moviePath;
    float fadeInTime = 0.5f, duration = 3, fadeOutTime = 0.5f;  // seconds
    bool allowSkip = false;
    FIELDS(FadeTextureInfo, (), texture, moviePath, fadeInTime, duration, fadeOutTime, allowSkip)
};

class CanvasFadeTextureStream : public Control, public IAdvGraphicObjectCustom {
  public:
    void Play();  // from the beginning
    bool IsPlaying() const { return _isPlaying; }

  private:
    void ChangeResourceOnDrawSub(const AdvGraphicInfo&) override { Play(); }
    void OnEffectColorsChange(const AdvEffectColor& color) override;
    bool StopsPointers() const override { return _isPlaying; }
    bool TakesClicks() const override { return true; }
    void OnClick(const Pointer&) override { _isTapped = true; }
    void LateUpdate() override { _isTapped = false; }
    Routine Run();

    bool allowSkip = true, allowAllSkip = false, unscaledTime = false;
    std::vector<FadeTextureInfo> fadeTextures;
    FIELDS(CanvasFadeTextureStream, (Control), allowSkip, allowAllSkip, unscaledTime, fadeTextures)

    bool _isPlaying = false, _isTapped = false;
    RoutineHandle _run;
};

}  // namespace game
