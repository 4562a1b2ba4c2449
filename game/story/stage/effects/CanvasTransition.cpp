#include "game/story/stage/effects/CanvasTransition.h"

#include "game/ShaderPropertyIds.h"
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

CanvasTransition& CanvasTransition::BeginRuleFade(Object& picture, const AdvRuleFadeArgs& args) {
    if (auto* before = picture.Get<CanvasTransition>()) before->EndRuleFade();
    auto& transition = picture.Add<CanvasTransition>();
    const TexturePtr rule = FindRuleTexture(args.RuleName);
    for (Graphic* graphic : picture.GetInChildren<Graphic>()) {
        Part& part = graphic->GetObject().Add<Part>();
        part.rule = rule;
        part.strength = transition._strength;
        part.vague.Set(args.Vague);
        graphic->MarkChanged();
        transition._parts.push_back(part);
    }
    return transition;
}

void CanvasTransition::Fade(Object& picture, const AdvRuleFadeArgs& args, float to, float seconds, Clock clock,
                            std::function<void()> end) {
    const auto* before = picture.Get<CanvasTransition>();
    const float from = before ? before->strength : 1 - to;
    CanvasTransition& transition = BeginRuleFade(picture, args);
    transition._end = std::move(end);
    const auto show = [&transition](float strength) { transition._strength.Set(transition.strength = strength); };
    show(from);
    transition._fade = TweenTo<float>(&transition, from, to, seconds, show)
                           .SetEase(Ease::Linear)
                           .SetClock(clock)
                           .OnComplete([&transition] { transition.EndRuleFade(); });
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
    if (auto* running = picture.Get<CanvasTransition>()) Tween(running->_fade).Complete();
}

void CanvasTransition::OnDestroy() {
    for (const Ref<Part>& part : _parts) {
        if (!part) continue;
        Object& object = part->GetObject();
        object.Remove(*part);
        if (auto* graphic = object.Get<Graphic>()) graphic->MarkChanged();
    }
    if (const auto end = std::exchange(_end, {})) end();
}

}  // namespace game
