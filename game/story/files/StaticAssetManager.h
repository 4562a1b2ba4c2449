// Pictures that are in memory anyway and stand for files of their name: "scene/last_frame.png" is the picture
// last_frame. They need no loading and never go.
#pragma once

#include "game/story/files/AssetFileBase.h"

namespace game {

class StaticAssetManager {
  public:
    // Before anybody asks for the file.
    void Add(const std::string& name, SpritePtr picture) { _assets[name] = std::move(picture); }
    bool Contains(std::string_view path) const;
    std::unique_ptr<AssetFileBase> FindAssetFile(const AssetFileInfo& info) const;

  private:
    std::map<std::string, SpritePtr, std::less<>> _assets;
};

}  // namespace game
