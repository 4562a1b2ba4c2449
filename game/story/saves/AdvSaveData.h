// One save of a story: when it was made, where the reader stood, a small picture, and the records of all who took part.
#pragma once

#include "engine/data/DateTime.h"
#include "engine/render/Image.h"
#include "game/story/files/FileIOManager.h"
#include "game/story/saves/NamedBufferTable.h"

namespace game {

class AdvSaveData {
  public:
    enum class SaveDataType { Default, Quick, Auto };
    static constexpr int32_t MagicID = FileIOManager::ToMagicID('S', 'a', 'v', 'e');
    static constexpr int32_t Version = 10;

    AdvSaveData(SaveDataType type, std::string path) : _type(type), _path(std::move(path)) {}

    SaveDataType Type() const { return _type; }
    const std::string& Path() const { return _path; }
    bool IsSaved() const { return !_buffer.IsEmpty(); }
    const std::string& Title() const { return _title; }
    void SetTitle(std::string title) { _title = std::move(title); }
    const DateTime& Date() const { return _date; }
    std::string DateText() const;                                             // 2026/07/10 9:05:33
    const std::shared_ptr<const Image>& Texture() const { return _texture; }  // none: no picture was taken

    void Clear();
    // A save that is made from the present place of the story, which the auto save holds.
    void CopyFromAutoSave(const AdvSaveData& autoSave, std::shared_ptr<const Image> texture);

    void WriteGameData(std::span<IAdvSaveParticipant* const> participants, std::string title);
    void ReadGameData(std::span<IAdvSaveParticipant* const> participants) const { _buffer.RestoreAll(participants); }

    void Write(BinaryWriter& writer);
    // Throws when the file is another one, too old or damaged, and is empty then.
    void Read(BinaryReader& reader);

  private:
    SaveDataType _type;
    std::string _path;
    std::string _title;
    DateTime _date;
    std::shared_ptr<const Image> _texture;
    NamedBufferTable _buffer;
};

}  // namespace game
