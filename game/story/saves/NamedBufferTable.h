// The records of all participants of a save, each under its key. Copies share them.
#pragma once

#include <span>

#include "game/story/saves/IAdvSaveParticipant.h"

namespace game {

class NamedBufferTable {
  public:
    bool IsEmpty() const { return _buffers.empty(); }
    void Clear() { _buffers.clear(); }

    void Store(IAdvSaveParticipant& participant);
    void StoreAll(std::span<IAdvSaveParticipant* const> participants);
    // A participant without a record is logged, and so is one that can't read it; then the answer is false.
    bool Restore(IAdvSaveParticipant& participant) const;
    bool RestoreAll(std::span<IAdvSaveParticipant* const> participants) const;

    void Write(BinaryWriter& writer) const;
    // Throws BinaryError when the bytes are no such table; it is empty then.
    void Read(BinaryReader& reader);

  private:
    // Its bytes are made when they are needed.
    class Record {
      public:
        explicit Record(std::string bytes) : _bytes(std::move(bytes)) {}
        explicit Record(IAdvSaveParticipant::WriteLater write) : _write(std::move(write)) {}
        const std::string& Bytes() const;

      private:
        mutable std::string _bytes;
        mutable IAdvSaveParticipant::WriteLater _write;
    };
    struct Buffer {
        std::string key;
        std::shared_ptr<const Record> record;
    };
    const Buffer* Find(std::string_view key) const;

    std::vector<Buffer> _buffers;  // in the order in which they were stored
};

}  // namespace game
