#include "game/story/actors/DrawnFace.h"

#include "game/story/actors/EyeBlinkBase.h"
#include "game/story/actors/LipSynch2d.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/stage/AdvGraphicManager.h"
#include "game/story/stage/effects/AdvAnimationPlayer.h"

namespace game {

void AddDrawnFace(AdvGraphicBase& graphic) {
    graphic.GetObject().Add<EyeBlinkBase>();
    auto& lips = graphic.GetObject().Add<LipSynch2d>();
    lips.CharacterLabel = graphic.ParentObject().Name();
    AdvParamManager& params = graphic.ParentObject().Manager().Settings().PlayParam();
    lips.IsIgnored = [&params] {
        constexpr const char* ignore = "IgnoreLipSync";
        return params.TryGetParamData(ignore) && params.GetParameterBoolean(ignore);
    };
}

// One that repeats itself goes on from pattern to pattern.
static void SetAnimation(Object& picture, const AdvAnimationData* clip) {
    auto* before = picture.Get<AdvAnimationPlayer>();
    if (before && before->IsLoop() && &before->Clip() == clip) return;
    if (before) before->SkipToEnd();
    if (clip) AdvAnimationPlayer::Play(picture, *clip);
}

void SetDrawnFace(AdvGraphicBase& graphic, const AdvGraphicInfo& info) {
    graphic.Get<EyeBlinkBase>()->SetSetting(info.EyeBlinkSetting);
    graphic.Get<LipSynch2d>()->SetSetting(info.LipSynchSetting);
    SetAnimation(graphic.GetObject(), info.AnimationSetting);
}

}  // namespace game
