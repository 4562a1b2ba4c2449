#include "game/story/stage/AdvGraphicObjectPlace.h"

#include "engine/core/Assets.h"
#include "engine/core/World.h"
#include "engine/scene/SceneBuilder.h"
#include "game/story/stage/AdvGraphicManager.h"

namespace game {

void AdvGraphicObjectPlace::ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) {
    if (LastResource()) return;  // the same place
    GetObject().transform.Fill();
    Object& layers = BuildObject("<StoryPlace/>", GetObject());
    _layers = {{layers.Find("far")->Get<Picture>(), 2.f},
               {layers.Find("middle")->Get<Picture>(), 0.25f},
               {layers.Find("near")->Get<Picture>(), -0.3f}};
    _folder = info.File ? info.File->FileName() : "";
    const AdvGraphicObject& object = ParentObject();
    if (CameraRoot* camera = object.Manager().Cameras().FindCameraByLayer(object.Layer()->GetObject().layer))
        _camera = camera->GetLetterBoxCamera();
    if (_camera) _camera->OnGameScreenSizeChange.Subscribe(this, [this](LetterBoxCamera&) { ShowPictures(); });
    // What is near stands before all artists and behind all things.
    if (const AdvGraphicLayer* things = object.Manager().SpriteManager().DefaultLayer())
        layers.GetInChildren<Canvas>().front()->SetOrder(things->SettingData().Order - object.Layer()->SettingData().Order - 1);
    ShowPictures();
    Place();
    ParentObject().FadeIn(fadeTime);
}

void AdvGraphicObjectPlace::ShowPictures() {
    const Vec2 screen = _camera ? _camera->CurrentSize() : Vec2(1, 2);
    const std::string folder = _folder + (screen.x > screen.y ? "/wide/" : "/");
    for (Layer& layer : _layers)
        layer.next = _folder.empty() ? nullptr : Pictures::Load(folder + layer.picture->GetObject().name);
    ShowArrived();
}

// While the window is turned, the old pictures stay until the others are there.
void AdvGraphicObjectPlace::ShowArrived() {
    if (std::ranges::any_of(_layers, [](const Layer& layer) {
            return layer.next && layer.next->IsLoading() && layer.picture->GetSprite();
        }))
        return;
    for (Layer& layer : _layers)
        if (SpritePtr next = std::exchange(layer.next, nullptr); next && next != layer.picture->GetSprite())
            layer.picture->SetSprite(std::move(next));
}

// What the network has lost may have come meanwhile.
void AdvGraphicObjectPlace::LookForMissing() {
    if (std::exchange(_assets, AssetGeneration()) == AssetGeneration()) return;
    const auto isMissing = [](const Layer& layer) {
        return layer.picture->GetSprite() && layer.picture->GetSprite()->IsMissing();
    };
    if (std::ranges::any_of(_layers, isMissing)) ShowPictures();
}

void AdvGraphicObjectPlace::LateUpdate() {
    if (!_camera || _layers.empty()) return;
    LookForMissing();
    ShowArrived();
    Place();
}

// As if they stood in space: what is far follows the camera, what is near runs away from it. Whoever looks on is never quite
// still, so a place has depth also while nothing moves.
void AdvGraphicObjectPlace::Place() {
    if (!_camera) return;
    const Vec2 eye = GetObject().transform.ToLocal(_camera->GetObject().transform.Position());
    const auto time = float(World::Current().time.Now(ParentObject().Manager().GetClock()));
    const Vec2 sway = Vec2(std::sin(time * 0.38f), 0.4f * std::sin(time * 0.29f)) * 12.f;  // the story's pixels
    const float zoom = _camera->Zoom2D();
    const float covered = HowCovered();
    const bool isSame = *_glance == std::exchange(_seenWith, *_glance) && covered == std::exchange(_covered, covered);
    const Vec2 screen = GetObject().transform.Size();
    const Box seen = _camera->SeenIn(GetObject());
    for (const Layer& layer : _layers) {
        const float way = std::max(1 + layer.depth * zoom, 0.2f);
        const float distance = std::max(1 / _glance->nearer + layer.depth, 0.15f);
        const float scale = std::max((1 + layer.depth) / distance, 1.f);
        Transform& transform = layer.picture->GetObject().transform;
        // Nobody sees where it ends, also when all of it shakes or leans.
        const Vec2 half = transform.Size() / 2.0f, needed = seen.Size() / 2.0f / glm::max(half, 1.0f);
        const float size = std::max({(1 + layer.depth) / way * scale, needed.x, needed.y});
        const Vec2 room = glm::max(half * size - seen.Size() / 2.0f, 0.0f);
        const Vec2 aside = -_glance->aside * screen.y / distance;
        const Vec2 place = (eye * zoom + sway) * layer.depth / way + aside;
        transform.SetLocalScale(size);
        transform.SetAnchoredPosition(seen.Center() + glm::clamp(place - seen.Center(), -room, room));
    }
    if (isSame) return;
    OnEffectColorsChange(ParentObject().EffectColor());
}

// By places on layers before this one.
float AdvGraphicObjectPlace::HowCovered() const {
    AdvGraphicManager& graphics = ParentObject().Manager();
    const std::string& name = graphics.BgSpriteName;
    float covered = 0;
    for (const Ref<AdvGraphicLayer>& layer : graphics.BgManager().Layers()) {
        if (layer->SettingData().Order <= ParentObject().Layer()->SettingData().Order) continue;
        for (const AdvGraphicObject* place : {layer->FindObject(name), layer->FindFadingObject(name)})
            if (place) covered = std::max(covered, place->EffectColor().MulColor().a);
    }
    return covered;
}

// What stands there turns before the sky does: nothing is seen through a wall on the way.
void AdvGraphicObjectPlace::OnEffectColorsChange(const AdvEffectColor& color) {
    constexpr float overlap = 0.2f;
    const float fade = color.FadeAlpha(), whole = 0.5f + overlap / 2;
    // From close by, what stands before the artists would hide them; it would also stand before a place that covers this.
    const float near = _nearAlpha * (1 - _covered) * std::clamp(3 - 1.4f * _glance->nearer, 0.f, 1.f);
    const Color all = color.MulColor();
    const float alpha = fade > 0 ? all.a / fade : 0;
    for (const Layer& layer : _layers) {
        const bool isFar = layer.depth > 1;
        const float share = std::clamp((isFar ? fade - 1 + whole : fade) / whole, 0.f, 1.f);
        layer.picture->SetColor(all.WithAlpha(alpha * share * (layer.depth < 0 ? near : 1)));
    }
}

// It stays under the new place, but what stands before the artists would stand before that one, too.
void AdvGraphicObjectPlace::OnReplaced(float seconds) {
    _leaving = TweenTo<float>(this, _nearAlpha, 0, seconds, [this](float alpha) {
        _nearAlpha = alpha;
        OnEffectColorsChange(ParentObject().EffectColor());
    });
}

}  // namespace game
