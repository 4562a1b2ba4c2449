#include "game/story/actors/AdvGraphicObjectVideo.h"

#include "game/story/stage/AdvGraphicObject.h"

namespace game {

void AdvGraphicObjectVideo::Init(AdvGraphicObject& parent) {
    AdvGraphicObjectCanvasBase::Init(parent);
    TakeOwnSize();
    GetObject().Add<MoviePlayer>().SetBlocks(false);
    _film = GetObject().Add<StoryFilm>();
}

void AdvGraphicObjectVideo::ChangeResourceOnDraw(const AdvGraphicInfo& info, float fadeTime) {
    _hasSize = false;
    if (info.File) _film->Play(info.File->FileName(), info.Loop);
    ParentObject().FadeIn(fadeTime);
}

// The film tells its size with its first picture.
void AdvGraphicObjectVideo::Update() {
    const SpritePtr& picture = _film->Player().GetSprite();
    if (_hasSize || !picture || picture->IsLoading()) return;
    _hasSize = true;
    GetObject().transform.SetSize(picture->size);
    ParentObject().Fit();
}

}  // namespace game
