// Beside a picture that holds words: shows the one in the reader's language, else the picture's own, else the first.
//
//   <Picture sprite="pictures/banner/..." add="CanvasLocalizeImage">
//     <localizeSprite language="French" sprite="pictures/banner/..."/>
//   </Picture>
#pragma once

#include "engine/ui/Picture.h"
#include "game/Game.h"

namespace game {

class CanvasLocalizeImage : public Component {
  private:
    struct LocalizeSprite {
        std::string language;
        SpriteName sprite;
        FIELDS(LocalizeSprite, (), language, sprite)
    };
    std::vector<LocalizeSprite> _localizeSprites;
    FIELDS(CanvasLocalizeImage, (), _localizeSprites)

    void Wake() override;
    void OnEnable() override { ApplyLanguage(); }
    void ApplyLanguage();

    Ref<Picture> _picture;
    SpritePtr _default;
};

}  // namespace game
