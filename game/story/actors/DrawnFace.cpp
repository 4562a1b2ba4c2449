#include "game/story/actors/DrawnFace.h"

#include "game/story/actors/EyeBlinkBase.h"
#include "game/story/actors/LipSynch2d.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/stage/AdvGraphicManager.h"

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

void SetDrawnFace(AdvGraphicBase& graphic, const AdvGraphicInfo& info) {
    graphic.Get<EyeBlinkBase>()->SetSetting(info.EyeBlinkSetting);
    graphic.Get<LipSynch2d>()->SetSetting(info.LipSynchSetting);
}

}  // namespace game
