#include "game/story/stage/CapturedPicture.h"

namespace game {

CapturedPicture::CapturedPicture(const std::string& name, TexturePtr texture, Vec2 screen)
    : AdvGraphicInfo("Capture", name, "2D") {
    Scale = Vec3(screen / texture->Size(), 1);
    FileName = _file.name = name;
    _file.sprite = std::make_shared<Sprite>(std::move(texture));
    File = &_file;
}

void CameraCapture::Render(const TexturePtr& picture, const View& view) {
    _taken = picture;
    Blit(picture, view);
}

// Not while the frame is drawn: the picture is a new object.
void CameraCapture::Update() {
    if (!_taken) return;
    Taken(std::make_shared<CapturedPicture>(name, std::exchange(_taken, nullptr), screen));
    GetObject().Remove(*this);
}

}  // namespace game
