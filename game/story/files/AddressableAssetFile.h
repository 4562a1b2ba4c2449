// A file of the game's content: a picture, a text, the layers of a place, an artist's model. What the device lacks is
// downloaded.
#pragma once

#include "engine/model/Model.h"
#include "game/story/files/AssetFileBase.h"

namespace game {

class AddressableAssetFile : public AssetFileBase {
  public:
    using AssetFileBase::AssetFileBase;

    SpritePtr Texture() const override { return _pictures.empty() ? nullptr : _pictures[0]; }
    std::string_view Text() const override { return _text; }
    std::vector<std::string> ContentAddresses() const override;

  protected:
    Task<> LoadAsync() override;
    void Unload() override;

  private:
    std::vector<std::string> PictureAddresses() const;
    std::vector<std::string> ModelAddresses() const;

    std::vector<SpritePtr> _pictures;
    ModelPtr _model;
    std::string _text;
};

}  // namespace game
