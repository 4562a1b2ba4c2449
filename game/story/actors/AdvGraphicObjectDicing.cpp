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
    const bool fades = LastResource() && CanCrossFade(info);
    if (_old) _crossFade.Complete();
    if (fades) {
        Object& before = GetObject().AddChild("before");
        before.transform.MakeRect();
        before.transform.Fill();
        _old = before.Add<DicingImage>();
        _old->SetDicingData(_image->DicingData());
        _old->ChangePattern(_image->PatternData()->name);
    }
    _image->SetDicingData(info.File ? DicingTextures::Load(info.File->FileName()) : nullptr);
    _image->ChangePattern(info.SubFileName);
    _image->SetNativeSize();
    SetDrawnFace(*this, info);
    if (fades) RestartCrossFade(fadeTime, {});
    else ParentObject().FadeIn(fadeTime);
}

void AdvGraphicObjectDicing::RestartCrossFade(float seconds, std::function<void()> end) {
    const auto show = [this](float alpha) { _old->SetColor(_image->GetColor().WithAlpha(alpha * _image->Alpha())); };
    _crossFade = TweenTo<float>(this, 1, 0, seconds, show)
                     .SetEase(Ease::Linear)
                     .SetClock(ParentObject().Manager().GetClock())
                     .OnComplete([this, end = std::move(end)] {
                         _old->GetObject().Destroy();
                         _old = nullptr;
                         if (end) end();
                     });
}

void AdvGraphicObjectDicing::OnEffectColorsChange(const AdvEffectColor& color) { _image->SetColor(color.MulColor()); }

}  // namespace game
