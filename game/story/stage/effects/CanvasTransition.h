// Lets a picture come or go through a grey mask: the component on the object that holds the picture's graphics. There is
// one at a time, and it removes itself at the end.
//
//   CanvasTransition::RuleFadeOut(object, {.RuleName = "clouds"}, seconds, clock, end);
#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Graphic.h"
#include "game/story/stage/AdvRuleFade.h"

namespace game {

class AdvAnimationPlayer;

class CanvasTransition : public Component {
  public:
    // `end` is called once, whatever ends it. A new one begins where the one before is, and ends that.
    static void RuleFadeIn(Object& picture, const AdvRuleFadeArgs& args, float seconds, Clock clock,
                           std::function<void()> end);
    static void RuleFadeOut(Object& picture, const AdvRuleFadeArgs& args, float seconds, Clock clock,
                            std::function<void()> end);
    static void SkipRuleFade(Object& picture);

  private:
    // Beside each graphic of the picture.
    class Part : public Component, public MeshModifier, public MaterialModifier {
      public:
        TexturePtr rule;
        ShaderValue strength, vague;

      private:
        void ModifyMesh(Mesh& mesh, const Graphic& graphic) override;
        MaterialPtr ModifyMaterial(const MaterialPtr& material) override;
    };

    static void Fade(Object& picture, const AdvRuleFadeArgs& args, float to, float seconds, Clock clock,
                     std::function<void()> end);
    void AddParts();
    void End() { GetObject().Remove(*this); }
    void LateUpdate() override;
    void OnDestroy() override;

    float strength = 0;  // 0 shows the whole picture, 1 nothing; clips may move it
    FIELDS(CanvasTransition, (), strength)

    TexturePtr _rule;
    ShaderValue _strength, _vague;
    std::vector<Ref<Part>> _parts;
    Tween _fade;
    Ref<AdvAnimationPlayer> _clip;  // drives it instead
    std::function<void()> _end;
};

}  // namespace game
