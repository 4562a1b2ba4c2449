#include "game/story/stage/AdvGraphicObjectRenderTextureImage.h"

#include "engine/render/Draw.h"
#include "game/story/stage/AdvGraphicObject.h"

namespace game {

void AdvGraphicObjectRenderTextureImage::ChangeResourceOnDraw(const AdvGraphicInfo&, float fadeTime) {
    const RenderTexturePtr& texture = _space->GetRenderTexture();
    SpritePtr old;
    if (LastResource() && _space->HasRendered()) {
        const auto copy = RenderTexture::Temporary(int(texture->Size().x), int(texture->Size().y));
        Blit(texture, {.target = copy}, Material("Standard", Blend::Replace));
        old = std::make_shared<Sprite>(copy);
    }
    const AdvRenderTextureSetting& setting = _space->Setting();
    Show(std::make_shared<Sprite>(texture), setting.Size / setting.Scale);
    if (old) Dissolve(old, fadeTime);
    else if (!LastResource()) ParentObject().FadeIn(fadeTime);
}

}  // namespace game
