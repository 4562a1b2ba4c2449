// A picture or a text at an address of its own.
#pragma once

#include "game/story/files/AssetFileBase.h"

namespace game {

class BundleAssetFile : public AssetFileBase {
  public:
    using AssetFileBase::AssetFileBase;

    SpritePtr Texture() const override { return _picture; }
    std::string_view Text() const override { return _text; }

  protected:
    bool IsCachedOrLocal() const override;
    Task<bool> DownloadAsync(float patience) override;
    Task<> LoadAsync() override;
    void Unload() override;

  private:
    std::optional<std::string> _download;  // of what the device doesn't keep
    SpritePtr _picture;
    std::string _text;
};

}  // namespace game
