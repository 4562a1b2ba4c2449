// Lets an older picture dissolve into the one that is shown now. Both fill the same rectangle.
#pragma once

#include "engine/motion/Tween.h"
#include "engine/render/Pictures.h"
#include "engine/ui/Graphic.h"
#include "game/Game.h"

namespace game {

class CanvasCrossFadeRawImage : public Component, public MeshModifier, public MaterialModifier {
  public:
    void CrossFade(SpritePtr old, SpritePtr now, float seconds, Clock clock, std::function<void()> end);
    void Restart(float seconds, std::function<void()> end);
    void Skip() { _fade.Complete(); }
    bool IsMostlyOld() const { return _strength.Get().x > 0.5f; }

  protected:
    // Where the old picture is seen, as the second place of each vertex.
    virtual void RebuildVertex(Mesh& mesh) const;
    const Sprite* Old() const { return _old.get(); }

  private:
    void ModifyMesh(Mesh& mesh, const Graphic&) override { RebuildVertex(mesh); }
    MaterialPtr ModifyMaterial(const MaterialPtr& material) override;
    void OnDestroy() override;
    FIELDS(CanvasCrossFadeRawImage, ())

    SpritePtr _old, _now;
    ShaderValue _strength{1};  // 1: only the old picture
    Tween _fade;
    Clock _clock = Clock::Game;
};

// Kinds of graphics that dissolve from one picture into the next.
class AdvCrossFade {
  public:
    virtual ~AdvCrossFade() = default;
    bool IsCrossFading() const { return bool(_crossFade); }
    bool IsMostlyOld() const { return _crossFade && _crossFade->IsMostlyOld(); }
    void RestartCrossFade(float seconds, std::function<void()> end);
    void SkipCrossFade();

  protected:
    void BeginCrossFade(CanvasCrossFadeRawImage& crossFade, SpritePtr old, SpritePtr now, float seconds, Clock clock);
    void ReleaseCrossFade();

  private:
    Ref<CanvasCrossFadeRawImage> _crossFade;
};

}  // namespace game
