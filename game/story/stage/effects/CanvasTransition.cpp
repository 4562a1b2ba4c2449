#include "game/story/stage/effects/CanvasTransition.h"

#include "game/ShaderPropertyIds.h"
#include "game/story/stage/effects/AdvAnimationPlayer.h"
#include "game/story/stage/effects/RuleTextures.h"

namespace game {

// The mask covers the whole rectangle.
void CanvasTransition::Part::ModifyMesh(Mesh& mesh, const Graphic& graphic) {
    const Box rect = graphic.GetObject().transform.Rect();
    for (Vertex& vertex : mesh.vertices) vertex.uv2 = (Vec2(vertex.position) - rect.min) / glm::max(rect.Size(), 1e-3f);
}

MaterialPtr CanvasTransition::Part::ModifyMaterial(const MaterialPtr&) {
    Material material("RuleFade");
    material.Set(ShaderPropertyIds::RuleTex, rule);
    material.Set(ShaderPropertyIds::Strength, strength);
    material.Set(ShaderPropertyIds::Vague, vague);
    return std::make_shared<const Material>(std::move(material));
}

// Somebody put together from pieces has them only at the end of the frame, or gets another one later.
void CanvasTransition::AddParts() {
    for (Graphic* graphic : GetObject().GetInChildren<Graphic>()) {
        if (graphic->Get<Part>()) continue;
        Part& part = graphic->GetObject().Add<Part>();
        part.rule = _rule;
        part.strength = _strength;
        part.vague = _vague;
        graphic->MarkChanged();
        _parts.push_back(part);
    }
}

void CanvasTransition::LateUpdate() {
    AddParts();
    _strength.Set(strength);
}

void CanvasTransition::Fade(Object& picture, const AdvRuleFadeArgs& args, float to, float seconds, Clock clock,
                            std::function<void()> end) {
    auto* before = picture.Get<CanvasTransition>();
    const float from = before ? before->strength : 1 - to;
    if (before) before->End();
    auto& transition = picture.Add<CanvasTransition>();
    transition._end = std::move(end);
    transition._rule = FindRuleTexture(args.RuleName);
    transition._vague.Set(args.Vague);
    const auto show = [&transition](float strength) { transition._strength.Set(transition.strength = strength); };
    show(from);
    transition.AddParts();
    if (args.Animation) {
        const Ref<CanvasTransition> driven = transition;
        AdvAnimationPlayer& clip = AdvAnimationPlayer::Play(picture, *args.Animation, [driven] {
            if (driven && driven->_clip) driven->End();
        });
        transition._clip = clip;
        return;
    }
    transition._fade = TweenTo<float>(&transition, from, to, seconds, show)
                           .SetEase(Ease::Linear)
                           .SetClock(clock)
                           .OnComplete([&transition] { transition.End(); });
    if (seconds <= 0) SkipRuleFade(picture);
}

void CanvasTransition::RuleFadeIn(Object& picture, const AdvRuleFadeArgs& args, float seconds, Clock clock,
                                  std::function<void()> end) {
    Fade(picture, args, 0, seconds, clock, std::move(end));
}

void CanvasTransition::RuleFadeOut(Object& picture, const AdvRuleFadeArgs& args, float seconds, Clock clock,
                                   std::function<void()> end) {
    Fade(picture, args, 1, seconds, clock, std::move(end));
}

void CanvasTransition::SkipRuleFade(Object& picture) {
    auto* running = picture.Get<CanvasTransition>();
    if (running && running->_clip) running->_clip->SkipToEnd();
    else if (running) Tween(running->_fade).Complete();
}

void CanvasTransition::OnDestroy() {
    if (const auto clip = std::exchange(_clip, {})) clip->Finish();
    for (const Ref<Part>& part : _parts) {
        if (!part) continue;
        Object& object = part->GetObject();
        object.Remove(*part);
        if (auto* graphic = object.Get<Graphic>()) graphic->MarkChanged();
    }
    if (const auto end = std::exchange(_end, {})) end();
}

}  // namespace game
