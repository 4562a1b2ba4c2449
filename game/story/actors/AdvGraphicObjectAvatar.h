// The kind of graphic that is put together from parts: FileType Avatar. The character's row chooses each part's pattern in a
// column called like the part; a parameter NAME_option puts the option on.
#pragma once

#include "game/story/actors/AvatarImage.h"
#include "game/story/stage/AdvGraphicObjectCanvasBase.h"

namespace game {

class AdvGraphicObjectAvatar : public AdvGraphicObjectCanvasBase {
  public:
    void Init(AdvGraphicObject& parent) override;
    void ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) override;
    bool RequiresSwapFade(const AdvGraphicInfo& info) const override;
    void OnEffectColorsChange(const AdvEffectColor& color) override { _image->SetTint(color.MulColor()); }

  private:
    struct OptionParam {
        std::string paramName, optionName;
    };
    void Update() override;
    FIELDS(AdvGraphicObjectAvatar, ())

    Ref<AvatarImage> _image;
    std::vector<OptionParam> _options;
};

}  // namespace game
