#include "game/story/files/IAssetFile.h"

namespace game {

AssetFileReference& AssetFileReference::operator=(const AssetFileReference& other) {
    IAssetFile* before = File();
    _file = other._file;
    if (File() == before) return *this;
    if (File()) File()->AddReference(this);
    if (before) before->RemoveReference(this);
    return *this;
}

}  // namespace game
