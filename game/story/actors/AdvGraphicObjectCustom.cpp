#include "game/story/actors/AdvGraphicObjectCustom.h"

#include "engine/core/Assets.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/story/stage/AdvGraphicManager.h"

namespace game {

void AdvGraphicObjectCustom::Init(AdvGraphicObject& parent) {
    AdvGraphicObjectPrefabBase::Init(parent);
    _character = BuildObject("<StoryArtist/>", GetObject()).Get<AdvGraphicObjectCharacter>();
    _character->View().SetBlocks(false);  // fingers reach who stands behind her
    _character->View().Replaced.Subscribe(this, [this](const SpritePtr& before) {
        if (_character->IsPlaced()) Dissolve(before);
    });
    if (CameraRoot* camera = parent.Manager().Cameras().FindCameraByLayer(parent.Layer()->GetObject().layer))
        _camera = camera->GetLetterBoxCamera();
    if (_camera) _camera->OnGameScreenSizeChange.Subscribe(this, [this](LetterBoxCamera&) { FillScreen(); });
    FillScreen();
}

void AdvGraphicObjectCustom::ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) {
    if (IsSameResource(info)) return;
    _fadeTime = fadeTime;
    Dress(_costume = info.FileName);
}

// She can't fade in before her model is there. One that the network has lost may come later.
Task<> AdvGraphicObjectCustom::Dress(std::string costume) {
    const bool comes = !_character->View().IsShown();
    int tried = AssetGeneration();
    while (!co_await _character->Show(ParentObject().Name(), Side(), Ahead(), costume)) {
        const auto hasNewFiles = [&] { return AssetGeneration() != tried; };
        co_await Until(hasNewFiles, DestroyToken());
        if (costume != _costume) co_return;
        tried = AssetGeneration();
    }
    if (comes && !ParentObject().IsLeaving()) ParentObject().FadeIn(_fadeTime);
}

void AdvGraphicObjectCustom::Dissolve(const SpritePtr& before) {
    if (IsMostlyOld()) return RestartCrossFade(_fadeTime, {});  // hardly anybody has seen the one between
    ReleaseCrossFade();
    if (_fadeTime <= 0) return;
    ModelView& view = _character->View();
    auto& crossFade = view.GetObject().Add<DressCrossFade>();
    crossFade.Keep(view);
    BeginCrossFade(crossFade, before, nullptr, _fadeTime, ParentObject().Manager().GetClock());
}

void AdvGraphicObjectCustom::DressCrossFade::RebuildVertex(Mesh& mesh) const {
    if (mesh.IsEmpty()) return;
    const Vertex low = mesh.vertices[0], high = mesh.vertices[2];
    const Box now{low.position, high.position}, uv{low.uv, high.uv};
    const auto map = [](Vec2 at, const Box& from, const Box& to) {
        return to.min + (at - from.min) / from.Size() * to.Size();
    };
    // The old one goes where she goes, and comes nearer with her.
    const ModelView::Seen neck = GetObject().Get<ModelView>()->See("Neck");
    const float larger = _neck.metre > 0 ? neck.metre / _neck.metre : 1;
    const auto follow = [&](Vec2 corner) { return neck.place + (corner - _neck.place) * larger; };
    const Box before{follow(_before.min), follow(_before.max)};
    const Box both{glm::min(now.min, before.min), glm::max(now.max, before.max)};
    mesh.Clear();
    for (Vertex& corner : mesh.AddQuad(both, {map(both.min, now, uv), map(both.max, now, uv)}, low))
        corner.uv2 = map(corner.position, before, Old()->uv);
}

Vec3 AdvGraphicObjectCustom::Middle() const {
    constexpr Vec3 face{0, 0.09f, 0};  // metres from where the head begins
    const ModelView& view = _character->View();
    return view.GetObject().transform.ToWorld(Vec3(view.See("Head", face).place, 0));
}

Box AdvGraphicObjectCustom::Shown() const {
    const Transform &view = _character->View().GetObject().transform, &place = GetObject().transform;
    const auto toPlace = [&](Vec2 corner) { return Vec2(place.ToLocal(view.ToWorld(Vec3(corner, 0)))); };
    const Box shown = _character->View().Shown();
    return {toPlace(shown.min), toPlace(shown.max)};
}

float AdvGraphicObjectCustom::Side() const { return ParentObject().Layer()->SettingData().Horizontal.position; }
float AdvGraphicObjectCustom::Ahead() const { return -ParentObject().Layer()->SettingData().Z; }

void AdvGraphicObjectCustom::OnLayerChange() {
    FillScreen();
    _character->SetSide(Side(), Ahead());
}

// The layers' places only say who stands left of whom: each artist has a picture of the whole screen, and the ground tells
// where she stands in it. What moves her layer or herself afterwards moves this picture.
void AdvGraphicObjectCustom::FillScreen() {
    if (!_camera) return;
    const float pixel = ParentObject().Layer()->Pixel();
    const Vec2 screen = _camera->CurrentSize();
    const AdvLayerSettingData& layer = ParentObject().Layer()->SettingData();
    Transform& place = _character->GetObject().transform;
    place.SetAnchors(Vec2(0.5f), Vec2(0.5f));
    place.SetSize(screen);
    place.SetLocalScale(pixel);
    place.SetAnchoredPosition(-Vec2(layer.Horizontal.GetPositionAndSize(screen.x).position,
                                    layer.Vertical.GetPositionAndSize(screen.y).position) * pixel);
}

void AdvGraphicObjectCustom::LateUpdate() {
    if (ParentObject().IsLeaving()) _character->MakeRoom();
    if (_camera) {  // she was moved, or the camera, or the window grew
        const Vec2 pixels = Ui::Current().WindowSize() / _camera->CurrentSize();
        _character->View().SetPixels(std::min(pixels.x, pixels.y));
        const Box seen = _camera->SeenIn(_character->GetObject());
        const Vec2 reach = glm::max(-seen.min, seen.max) / (_character->GetObject().transform.Size() / 2.0f);
        _character->View().SetReach(std::clamp(std::max(reach.x, reach.y), 1.f, 3.f));
    }
    const AdvGraphicObject* place = ParentObject().Manager().FindPlace();
    if (place && place->LastResource()) _stage->LightFrom(place->LastResource()->FileName);
}

// Whoever comes in the same frame doesn't meet her any more.
void AdvGraphicObjectCustom::OnDisable() {
    if (_character && ParentObject().IsLeaving()) _character->Leave();
}

void AdvGraphicObjectCustom::SetCommandArg(const StringGridRow& row) {
    AdvGraphicObjectPrefabBase::SetCommandArg(row);
    _character->SetCommandArg(row);
}

void AdvGraphicObjectCustom::SetCommandArgDelayAdvanceNotification(const StringGridRow&) {
    _character->SetCommandArgDelayAdvanceNotification();
}

void AdvGraphicObjectCustom::ChangeAnimationState(const std::string& name, float) {
    if (name.empty()) return;
    _character->SetPose(name);
    _animationStateName = name;
}

void AdvGraphicObjectCustom::OnEffectColorsChange(const AdvEffectColor& color) {
    _character->View().SetTint(color.MulColor());
}

void AdvGraphicObjectCustom::Write(BinaryWriter& writer) {
    AdvGraphicObjectPrefabBase::Write(writer);
    _character->Write(writer);
}

void AdvGraphicObjectCustom::Read(BinaryReader& reader) {
    AdvGraphicObjectPrefabBase::Read(reader);
    if (reader.Left() > 0) _character->Read(reader);
}

}  // namespace game
