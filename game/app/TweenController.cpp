#include "game/app/TweenController.h"

#include "engine/core/FieldText.h"
#include "engine/ui/Ui.h"

namespace game {

void ReadText(TweenValue& value, std::string_view text) {
    if (text.find_first_not_of("-0123456789. ") != text.npos) {
        Color color;
        engine::ReadText(color, text);
        value.value = {color.r, color.g, color.b, color.a};
        return;
    }
    const std::vector<float> numbers = ReadNumbers(text, 1, 4);
    for (int i = 0; i < 4; ++i) value.value[i] = numbers[std::min<size_t>(i, numbers.size() - 1)];
}

std::vector<Ref<TweenController>> TweenController::CollectFor(const Object& object) {
    std::vector<Ref<TweenController>> found;
    for (TweenController* controller : object.GetInChildren<TweenController>(true))
        if (!controller->SkipViewSetup()) found.push_back(controller);
    return found;
}

void TweenController::Wake() {
    if (!_target) _target = GetObject();
    _restPosition = _target->transform.AnchoredPosition();
    _restSize = _target->transform.SizeDelta();
}

// What no movement resizes is as large as its screen has made it.
void TweenController::ResetTargetRectOffset() {
    _target->transform.SetAnchoredPosition(_restPosition);
    const bool isResized = std::ranges::find(_tweens, TweenKind::Size, &TweenAnimation::kind) != _tweens.end();
    if (isResized) _target->transform.SetSizeDelta(_restSize);
}

void TweenController::PlayAnim(std::string_view name, bool resetOffset) {
    if (std::exchange(_forceUpdateCanvases, false)) Ui::Current().Layout();
    if (resetOffset) ResetTargetRectOffset();
    for (Running& running : std::exchange(_running, {})) running.tween.Kill();
    for (const TweenAnimation& animation : _tweens)
        if (animation.id == name) _running.push_back({animation.id, Begin(animation)});
}

void TweenController::Complete(std::string_view name, bool withCallbacks) {
    for (Running& running : _running)
        if (running.id == name && running.tween.IsActive()) running.tween.Complete(withCallbacks);
}

Tween TweenController::Begin(const TweenAnimation& animation) {
    Object& target = animation.target ? *animation.target : *_target;
    Transform& place = target.transform;
    const Vec4 to = animation.to.value;
    std::optional<Vec4> from;
    if (animation.from) from = animation.from->value;
    const Vec2 rest = &target == _target.Get() ? _restPosition : place.AnchoredPosition();

    // What it starts from shows at once, not with the first step: nothing may flash in its final place.
    Tween tween;
    switch (animation.kind) {
        case TweenKind::Move:
            if (from) place.SetAnchoredPosition(rest + Vec2(*from));
            tween = TweenMove(target, rest + Vec2(to), animation.seconds);
            break;
        case TweenKind::Scale:
            if (from) place.SetLocalScale(Vec3(Vec2(*from), 1));
            tween = TweenScale(target, Vec2(to), animation.seconds);
            break;
        case TweenKind::Angle:
            if (from) place.SetAngle(from->x);
            tween = TweenAngle(target, to.x, animation.seconds);
            break;
        case TweenKind::Size:
            if (from) place.SetSizeDelta(Vec2(*from));
            tween = TweenSize(target, Vec2(to), animation.seconds);
            break;
        case TweenKind::Fade:
            if (_startAtAlpha0 && to.x > 0) from = Vec4(0);
            if (Fadeable* fade = target.Get<Fadeable>(); fade && from) fade->SetAlpha(from->x);
            tween = TweenFade(target, to.x, animation.seconds);
            break;
        case TweenKind::Color:
            if (Tintable* tint = target.Get<Tintable>()) {
                if (from) tint->SetColor({from->r, from->g, from->b, from->a});
                if (_startAtAlpha0 && to.a > 0) tint->SetColor(tint->GetColor().WithAlpha(0));
            }
            tween = TweenColor(target, {to.r, to.g, to.b, to.a}, animation.seconds);
            break;
    }
    return tween.SetDelay(animation.delay).SetEase(animation.ease).SetLoops(animation.loops, Loop::Yoyo);
}

}  // namespace game
