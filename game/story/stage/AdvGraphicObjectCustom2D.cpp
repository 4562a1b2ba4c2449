#include "game/story/stage/AdvGraphicObjectCustom2D.h"

#include "engine/scene/SceneBuilder.h"
#include "game/story/stage/AdvGraphicObject.h"

namespace game {

void AdvGraphicObjectCustom2D::ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) {
    if (&info == LastResource()) return;
    BuildObject("<" + info.FileName + "/>", GetObject());
    for (auto* part : GetObject().GetInChildren<IAdvGraphicObjectCustom>(true)) part->ChangeResourceOnDrawSub(info);
    ParentObject().FadeIn(fadeTime);
}

void AdvGraphicObjectCustom2D::SetCommandArg(const StringGridRow& row) {
    for (auto* part : GetObject().GetInChildren<IAdvGraphicObjectCustomCommand>(true)) part->SetCommandArg(row);
}

void AdvGraphicObjectCustom2D::OnEffectColorsChange(const AdvEffectColor& color) {
    for (auto* part : GetObject().GetInChildren<IAdvGraphicObjectCustom>(true)) part->OnEffectColorsChange(color);
}

}  // namespace game
