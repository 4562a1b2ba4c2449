// What a camera has shown, as a picture that can be drawn on a layer. Saves don't keep it.
#pragma once

#include "engine/core/Event.h"
#include "engine/ui/Camera.h"
#include "game/story/settings/AdvGraphicInfo.h"

namespace game {

class CapturedPicture : public AdvGraphicInfo {
  public:
    // As large on the stage as what the camera sees.
    CapturedPicture(const std::string& name, TexturePtr texture, Vec2 screen);

  private:
    struct TakenFile : IAssetFile {
        std::string name;
        SpritePtr sprite;
        const std::string& FileName() const override { return name; }
        AssetFileType FileType() const override { return AssetFileType::Texture; }
        const IAssetFileSettingData* SettingData() const override { return nullptr; }
        bool IsLoaded() const override { return true; }
        SpritePtr Texture() const override { return sprite; }
        void AddReference(const void*) override {}
        void RemoveReference(const void*) override {}
    } _file;
};

// Takes one beside a camera and goes.
class CameraCapture : public Component, public CameraEffect {
  public:
    std::string name;
    Vec2 screen{0};  // what the camera sees, in the story's pixels
    Event<const AdvGraphicInfoPtr&> Taken;

    void Render(const TexturePtr& picture, const View& view) override;

  private:
    void Update() override;
    FIELDS(CameraCapture, ())
    TexturePtr _taken;
};

}  // namespace game
