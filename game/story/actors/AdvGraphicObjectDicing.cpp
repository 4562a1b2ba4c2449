#include "game/story/actors/AdvGraphicObjectDicing.h"

#include "game/story/actors/DrawnFace.h"
#include "game/story/stage/AdvGraphicManager.h"

namespace game {

void AdvGraphicObjectDicing::Init(AdvGraphicObject& parent) {
    AdvGraphicObjectCanvasBase::Init(parent);
    TakeOwnSize();
    _image = GetObject().Add<DicingImage>();
    AddDrawnFace(*this);
}

bool AdvGraphicObjectDicing::CanCrossFade(const AdvGraphicInfo& info) const {
    const DicingTextureData* now = _image->PatternData();
    if (!now || !info.File || _image->DicingData()->Address() != info.File->FileName()) return false;
    const DicingTextureData* next = _image->DicingData()->GetTextureData(info.SubFileName);
    return next && next->width == now->width && next->height == now->height &&
           GetObject().transform.Pivot() == info.Pivot;
}

void AdvGraphicObjectDicing::ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) {
    const bool isDissolving = LastResource() && CanCrossFade(info);
    const DicingTextureData* before = _image->PatternData();
    const SpritePtr atlasBefore = _image->Atlas();
    ReleaseCrossFade();
    _image->SetDicingData(info.File ? DicingTextures::Load(info.File->FileName()) : nullptr);
    _image->ChangePattern(info.SubFileName);
    _image->SetNativeSize();
    SetDrawnFace(*this, info);
    if (!isDissolving) return ParentObject().FadeIn(fadeTime);
    if (fadeTime <= 0) return;
    auto& crossFade = GetObject().Add<PatternCrossFade>();
    crossFade.before = before;
    BeginCrossFade(crossFade, atlasBefore, _image->Atlas(), fadeTime, ParentObject().Manager().GetClock());
}

void AdvGraphicObjectDicing::PatternCrossFade::RebuildVertex(Mesh& mesh) const {
    if (mesh.IsEmpty()) return;  // the atlases are on their way
    const DicingImage& image = *Get<DicingImage>();
    Mesh old;
    mesh.Clear();
    image.Draw(mesh, *image.PatternData(), *image.Atlas(), false);
    image.Draw(old, *before, *Old(), false);
    for (size_t i = 0; i < std::min(mesh.vertices.size(), old.vertices.size()); ++i)
        mesh.vertices[i].uv2 = old.vertices[i].uv;
}

void AdvGraphicObjectDicing::OnEffectColorsChange(const AdvEffectColor& color) { _image->SetColor(color.MulColor()); }

}  // namespace game
