#include "game/menu/parts/WebPicture.h"

#include "engine/core/World.h"
#include "engine/motion/Tween.h"

namespace game {

Task<> WebPicture::Show(std::string url) {
    if (_url == url && _isShown) co_return;
    _url = url;
    _isShown = false;
    Get<Picture>()->SetTexture(nullptr);
    const double before = World::Current().time.now;
    const TexturePtr texture = co_await _pictures->Load(url);
    if (_url != url || !texture) co_return;  // it shall show another one by now
    _isShown = true;
    Get<Picture>()->SetTexture(texture);
    if (World::Current().time.now == before) co_return;
    Get<Picture>()->SetAlpha(0);
    TweenFade(GetObject(), 1, 0.2f);
}

}  // namespace game
