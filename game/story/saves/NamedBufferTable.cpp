#include "game/story/saves/NamedBufferTable.h"

#include "engine/core/Guard.h"
#include "game/AppLog.h"

namespace game {

const std::string& NamedBufferTable::Record::Bytes() const {
    if (const auto write = std::exchange(_write, {})) {
        BinaryWriter writer;
        write(writer);
        _bytes = writer.Take();
    }
    return _bytes;
}

const NamedBufferTable::Buffer* NamedBufferTable::Find(std::string_view key) const {
    const auto found = std::ranges::find(_buffers, key, &Buffer::key);
    return found == _buffers.end() ? nullptr : &*found;
}

void NamedBufferTable::Store(IAdvSaveParticipant& participant) {
    std::string key = participant.SaveKey();
    if (Find(key)) {
        AppLog::Error("Save data Key [", key, "] is already exsits. Please use another key.");
        return;
    }
    Guarded("Writing the part " + key + " of a save", [&] {
        if (auto later = participant.Remember()) {
            _buffers.push_back({std::move(key), std::make_shared<const Record>(std::move(later))});
            return;
        }
        BinaryWriter writer;
        participant.OnWrite(writer);
        _buffers.push_back({std::move(key), std::make_shared<const Record>(writer.Take())});
    });
}

void NamedBufferTable::StoreAll(std::span<IAdvSaveParticipant* const> participants) {
    Clear();
    for (IAdvSaveParticipant* participant : participants) Store(*participant);
}

bool NamedBufferTable::Restore(IAdvSaveParticipant& participant) const {
    const std::string key = participant.SaveKey();
    const Buffer* buffer = Find(key);
    if (!buffer) {
        AppLog::Error("Not found Save data Key [", key, "] ");
        return true;
    }
    bool isRead = false;
    Guarded("Reading the part " + key + " of a save", [&] {
        BinaryReader reader(buffer->record->Bytes());
        participant.OnRead(reader);
        isRead = true;
    });
    return isRead;
}

bool NamedBufferTable::RestoreAll(std::span<IAdvSaveParticipant* const> participants) const {
    bool areRead = true;
    for (IAdvSaveParticipant* participant : participants) areRead &= Restore(*participant);
    return areRead;
}

void NamedBufferTable::Write(BinaryWriter& writer) const {
    writer.WriteInt(int32_t(_buffers.size()));
    for (const Buffer& buffer : _buffers) {
        writer.WriteText(buffer.key);
        writer.WriteBytes(buffer.record->Bytes());
    }
}

void NamedBufferTable::Read(BinaryReader& reader) {
    Clear();
    constexpr size_t least = 5;  // an empty key and an empty record
    std::vector<Buffer> buffers(size_t(reader.ReadCount(least)));
    std::set<std::string_view> keys;
    for (auto& [key, record] : buffers) {
        key = reader.ReadText();
        if (!keys.insert(key).second) throw BinaryError("the part " + key + " is there twice");
        record = std::make_shared<const Record>(std::string(reader.ReadBytes()));
    }
    _buffers = std::move(buffers);
}

}  // namespace game
