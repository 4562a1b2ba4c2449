#include "game/story/files/FileIOManager.h"

#include <filesystem>

#include "engine/data/Files.h"
#include "game/AppLog.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/ByteCompressor.h"
#include "game/story/sheets/AdvSystemText.h"

namespace game {

static const StoryInstaller installer([](Container& episode) { episode.Bind<FileIOManager>(); });

namespace fs = std::filesystem;

std::string FileIOManager::SdkPersistentDataPath() { return (DataFolder() / "Pavek/").string(); }
std::string FileIOManager::SdkTemporaryCachePath() { return (CacheFolder() / "Pavek/").string(); }

bool FileIOManager::Write(const std::string& path, std::string_view bytes) const { return WriteFile(path, bytes); }

bool FileIOManager::WriteBinaryEncode(const std::string& path, const std::function<void(BinaryWriter&)>& write) const {
    try {
        BinaryWriter writer;
        write(writer);
        return WriteEncode(path, writer.Bytes());
    } catch (const std::exception& error) {
        AppLog::Error(AdvSystemText::Format(AdvSystemTextId::FileWrite, path), ": ", error.what());
        return false;
    }
}

bool FileIOManager::ReadBinaryDecode(const std::string& path, const std::function<void(BinaryReader&)>& read) const {
    if (!Exists(path)) return false;
    const auto bytes = ReadFile(path);
    std::string fault = "it can't be opened";
    if (bytes) {
        try {
            const std::string plain = Decode(*bytes);
            BinaryReader reader(plain);
            read(reader);
            return true;
        } catch (const std::exception& error) {
            fault = error.what();
            SetAside(path);
        }
    }
    AppLog::Error(AdvSystemText::Format(AdvSystemTextId::FileRead, path), ": ", fault);
    return false;
}

bool FileIOManager::Exists(const std::string& path) const {
    std::error_code ignored;
    return fs::exists(path, ignored);
}

void FileIOManager::Delete(const std::string& path) const {
    std::error_code error;
    if (!fs::remove(path, error) && error) AppLog::Error(path, " couldn't be deleted: ", error.message());
}

void FileIOManager::DeleteDirectory(const std::string& path) const {
    std::error_code error;
    fs::remove_all(path, error);
    if (error) AppLog::Error(path, " couldn't be deleted: ", error.message());
}

// What is 0 or equal to its part of the key stays, so the same again undoes it.
void FileIOManager::Scramble(std::string& bytes, std::string_view key) {
    if (key.empty()) return;
    for (size_t i = 0; i < bytes.size(); ++i) {
        const char part = key[i % key.size()];
        if (bytes[i] != 0 && bytes[i] != part) bytes[i] = char(bytes[i] ^ part);
    }
}

std::string FileIOManager::Encode(std::string_view bytes, std::string_view key) {
    std::string packed = ByteCompressor::Compress(bytes);
    Scramble(packed, key);
    return packed;
}

std::string FileIOManager::Decode(std::string_view bytes) const {
    std::string packed(bytes);
    Scramble(packed, cryptKey);
    return ByteCompressor::Decompress(packed);
}

}  // namespace game
