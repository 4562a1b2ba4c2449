#include "game/story/text/CanvasLocalizeImage.h"

#include "game/story/sheets/LanguageManager.h"

namespace game {

void CanvasLocalizeImage::Wake() {
    _picture = Get<Picture>();
    _default = _picture->GetSprite();
    LanguageManager::Instance().OnChangeLanugage.Subscribe(this, [this] {
        if (IsActiveAndEnabled()) ApplyLanguage();
    });
}

void CanvasLocalizeImage::ApplyLanguage() {
    const LanguageManager& languages = LanguageManager::Instance();
    if (languages.Setting().ignoreLocalizeUiText) return;
    auto found = std::ranges::find(_localizeSprites, languages.CurrentLanguage(), &LocalizeSprite::language);
    if (found == _localizeSprites.end() && !_default) found = _localizeSprites.begin();
    if (found != _localizeSprites.end()) _picture->SetSprite(Pictures::Load(found->sprite.address));
    else _picture->SetSprite(_default);
}

}  // namespace game
