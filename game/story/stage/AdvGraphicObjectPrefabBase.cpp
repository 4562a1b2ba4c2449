#include "game/story/stage/AdvGraphicObjectPrefabBase.h"

#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Graphic.h"
#include "game/story/sheets/AdvParserUtil.h"
#include "game/story/sheets/RecordVersion.h"
#include "game/story/stage/AdvGraphicManager.h"

namespace game {

bool AdvGraphicObjectPrefabBase::IsSameResource(const AdvGraphicInfo& info) const {
    const AdvGraphicInfo* last = LastResource();
    return last && (last == &info || last->FileName == info.FileName);
}

void AdvGraphicObjectPrefabBase::ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) {
    if (!IsSameResource(info)) {
        if (_instance) _instance->Destroy();
        _instance = BuildObject("<" + info.FileName + "/>", GetObject());
        const auto animators = _instance->GetInChildren<Animator>(true);
        _animator = animators.empty() ? nullptr : animators.front();
        ChangeResourceOnDrawSub(info);
    }
    if (!LastResource()) ParentObject().FadeIn(fadeTime);
}

void AdvGraphicObjectPrefabBase::ApplyScale(const AdvGraphicInfo& info) {
    GetObject().transform.SetLocalScale(info.Scale * ParentObject().SheetUnit());
}

void AdvGraphicObjectPrefabBase::ApplyAlignment(LayoutAlignment, const AdvGraphicInfo& info) {
    const Vec2 middle = ParentObject().GetObject().transform.Rect().Center();  // wherever its pivot is
    GetObject().transform.SetLocalPosition(Vec3(middle, 0) + info.Position * ParentObject().Layer()->Pixel());
}

// ---- Animation

void AdvGraphicObjectPrefabBase::SetCommandArg(const StringGridRow& row) {
    const std::string& own = LastResource() ? LastResource()->AnimationState : _animationStateName;
    const auto isTag = [](std::string_view, std::string_view) { return true; };
    const std::string state = own.empty() ? AdvParserUtil::ParseTags(row.Cell(AdvColumnName::Arg2), isTag) : own;
    float fadeTime = 0.2f;
    TryParseText(row.Cell(AdvColumnName::Arg6), fadeTime);  // what flies has sizes there
    ChangeAnimationState(state, fadeTime);
}

void AdvGraphicObjectPrefabBase::ChangeAnimationState(const std::string& name, float fadeTime) {
    if (name.empty()) return;
    _animationStateName = name;
    if (_animator) _animator->Play(name, 0, fadeTime);
}

// ---- Saves

void AdvGraphicObjectPrefabBase::Write(BinaryWriter& writer) {
    writer.WriteInt(1);
    writer.WriteText(_animator ? "Animator" : "Other");
    writer.WriteText(_animator ? _animator->StateName() : _animationStateName);
    if (_animator) writer.WriteFloat(_animator->StateTime());
}

void AdvGraphicObjectPrefabBase::Read(BinaryReader& reader) {
    ReadVersion(reader, 1);
    const bool hasTime = reader.ReadText() == "Animator";
    const std::string state = reader.ReadText();
    if (!hasTime) return ChangeAnimationState(state, 0);
    const float time = reader.ReadFloat();
    if (_animator && !state.empty()) _animator->Play(state, time);
}

// ---- Colours

void AdvGraphicObject2DPrefab::OnEffectColorsChange(const AdvEffectColor& color) {
    if (!Instance()) return;
    for (Graphic* graphic : Instance()->GetInChildren<Graphic>(true)) graphic->SetTint(color.MulColor());
}

void AdvGraphicObject3DPrefab::OnEffectColorsChange(const AdvEffectColor& color) {
    if (!Instance()) return;
    const auto targets = Instance()->GetInChildren<IAdvEffectColorTarget>(true);
    if (!targets.empty()) return targets.front()->OnEffectColorsChange(color);
    for (Graphic* graphic : Instance()->GetInChildren<Graphic>(true)) graphic->SetTint(color.MulColor());
}

}  // namespace game
