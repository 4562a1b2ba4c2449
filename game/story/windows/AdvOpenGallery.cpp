#include "game/story/windows/AdvOpenGallery.h"

namespace game {

void AdvOpenGallery::OpenAllSceneGallery() {
    for (const auto& [label, scene] : _engine->DataManager().Settings().SceneGallery().List())
        _engine->SystemSaveData().GalleryData.AddSceneLabel(label);
}

void AdvOpenGallery::OpenAllCgGallery() {
    for (const auto& [label, picture] : _engine->DataManager().Settings().Texture().List())
        if (picture.Type == AdvTextureType::Event && !picture.ThumbnailPath.empty())
            _engine->SystemSaveData().GalleryData.AddCgLabel(label);
}

void AdvOpenGallery::OpenAll() {
    OpenAllSceneGallery();
    OpenAllCgGallery();
}

}  // namespace game
