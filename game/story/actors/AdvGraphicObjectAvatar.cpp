#include "game/story/actors/AdvGraphicObjectAvatar.h"

#include "game/story/actors/DrawnFace.h"
#include "game/story/settings/AdvSettingDataManager.h"
#include "game/story/stage/AdvGraphicManager.h"

namespace game {

void AdvGraphicObjectAvatar::Init(AdvGraphicObject& parent) {
    AdvGraphicObjectCanvasBase::Init(parent);
    TakeOwnSize();
    _image = GetObject().Add<AvatarImage>();
    AddDrawnFace(*this);
}

bool AdvGraphicObjectAvatar::RequiresSwapFade(const AdvGraphicInfo& info) const {
    return !_image->GetAvatarData() || !info.File || _image->GetAvatarData()->Address() != info.File->FileName();
}

void AdvGraphicObjectAvatar::ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) {
    SetDrawnFace(*this, info);  // first: eyes and mouth come to rest as the row before wants them
    const auto data = info.File ? AvatarData::Load(info.File->FileName()) : nullptr;
    _image->SetAvatarData(data);
    _options.clear();
    if (data) {
        GetObject().transform.SetSize(Vec2(data->width, data->height));
        if (info.RowData()) _image->ParseFromRow(*info.RowData());
        const AdvParamManager& params = ParentObject().Manager().Settings().PlayParam();
        for (const std::string& option : data->GetAllOptionPatterns())
            if (const std::string name = data->Name() + "_" + option; params.TryGetParamData(name))
                _options.push_back({name, option});
    }
    if (!LastResource()) ParentObject().FadeIn(fadeTime);
}

void AdvGraphicObjectAvatar::Update() {
    for (const OptionParam& option : _options)
        _image->SetOptionPattern(option.optionName,
                                 ParentObject().Manager().Settings().PlayParam().GetParameterBoolean(option.paramName));
}

}  // namespace game
