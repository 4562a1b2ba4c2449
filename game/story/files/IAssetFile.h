// One file of a story: known by its path, loaded when somebody needs it, kept while somebody holds it.
//
//   AssetFileReference _picture;                       // a field of whoever shows it
//   _picture = files.Load(*info.File);                 // loads it; the one before is let go
//   if (_picture->IsLoaded()) Show(_picture->Texture());
#pragma once

#include <string>

#include "engine/core/Fields.h"
#include "engine/core/Ref.h"
#include "engine/render/Pictures.h"
#include "game/Game.h"

namespace engine {
struct Cue;
}

namespace game {

class StringGridRow;

enum class AssetFileType {
    Text,
    Texture,
    Sound,
    Object  // anything else: models, places, particles, films
};
ENUM_NAMES(AssetFileType, Text, Texture, Sound, Object)

// What named the file first: the row of a setting sheet or of a scenario.
class IAssetFileSettingData : public Tracked {
  public:
    virtual ~IAssetFileSettingData() = default;
    virtual const StringGridRow* RowData() const = 0;    // none: no sheet has it
    virtual std::string_view Key() const { return {}; }  // by which scenarios call it
};

// The setting data of a sound is one of these, too.
class ISoundSettingData {
  public:
    virtual ~ISoundSettingData() = default;
    virtual float IntroTime() const { return 0; }  // seconds at the beginning that aren't repeated
    virtual float Volume() const { return 1; }
};

class IAssetFile : public Tracked {
  public:
    virtual ~IAssetFile() = default;

    virtual const std::string& FileName() const = 0;
    virtual AssetFileType FileType() const = 0;
    virtual const IAssetFileSettingData* SettingData() const = 0;  // none, or it is gone

    // Of what the game's content has for it: a place is several pictures, an artist a body and a dress.
    virtual std::vector<std::string> ContentAddresses() const { return {}; }

    // Also once a stand-in has taken its place: the log says why.
    virtual bool IsLoaded() const = 0;

    // What was loaded, by its type; none before. Of other kinds the engine's own loaders (Model::Load, Pictures::Load)
    // give at once what this file keeps in memory.
    virtual SpritePtr Texture() const { return nullptr; }
    virtual std::string_view Text() const { return {}; }
    virtual std::shared_ptr<const Cue> Sound() const { return nullptr; }

    // Whoever holds it is told apart by address.
    virtual void AddReference(const void* user) = 0;
    virtual void RemoveReference(const void* user) = 0;
};

// Holds a file as long as it lives.
class AssetFileReference {
  public:
    AssetFileReference() = default;
    AssetFileReference(IAssetFile& file) : _file(&file) { file.AddReference(this); }
    AssetFileReference(const AssetFileReference& other) { *this = other; }
    AssetFileReference& operator=(const AssetFileReference& other);
    ~AssetFileReference() {
        if (File()) File()->RemoveReference(this);
    }

    IAssetFile* File() const { return _file.Get(); }
    IAssetFile* operator->() const { return File(); }
    explicit operator bool() const { return File(); }

  private:
    Ref<IAssetFile> _file;
};

}  // namespace game
