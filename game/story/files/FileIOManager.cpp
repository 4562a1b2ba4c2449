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
        AppLog::Error(AdvSystemText::Format(AdvSystemTextId::FileWrite, path, error.what()));
        return false;
    }
}

bool FileIOManager::ReadBinaryDecode(const std::string& path, const std::function<void(BinaryReader&)>& read) const {
    if (!Exists(path)) return false;
    try {
        const auto bytes = ReadFile(path);
        if (!bytes) throw BinaryError("it can't be opened");
        const std::string plain = Decode(*bytes);
        BinaryReader reader(plain);
        read(reader);
        return true;
    } catch (const std::exception& error) {
        SetAside(path);
        AppLog::Error(AdvSystemText::Format(AdvSystemTextId::FileRead, path, error.what()));
        return false;
    }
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

// ---- Not packed

std::string FileIOManager::EncodeNoCompress(std::string bytes) const {
    Scramble(bytes, cryptKey);
    return bytes;
}

std::string FileIOManager::EncodePieces(std::string_view bytes) const {
    constexpr size_t pieceSize = 0x40000;
    std::string pieces;
    for (size_t at = 0; at < bytes.size(); at += pieceSize)
        pieces += EncodeNoCompress(std::string(bytes.substr(at, pieceSize)));
    return pieces;
}

bool FileIOManager::WriteEncodeNoCompress(const std::string& path, std::string_view bytes) const {
    return Write(path, EncodePieces(bytes));
}

bool FileIOManager::WriteSound(const std::string& path, SoundFile& sound) const {
    BinaryWriter header;
    for (const int64_t number : {sound.Frames(), int64_t(sound.Channels()), int64_t(sound.Rate())})
        header.WriteInt(int32_t(number));

    std::vector<float> samples(size_t(sound.Frames() * sound.Channels()));
    sound.Seek(0);
    sound.Read(samples.data(), sound.Frames());
    std::vector<int16_t> rounded;
    for (const float sample : samples) rounded.push_back(int16_t(std::clamp(sample, -1.f, 1.f) * 32767));
    const std::string_view bytes(reinterpret_cast<const char*>(rounded.data()), rounded.size() * sizeof(int16_t));
    return Write(path, EncodeNoCompress(header.Take()) + EncodePieces(bytes));
}

// As a WAV file.
FileBytes FileIOManager::ReadAudioFromMem(std::string_view bytes) {
    BinaryReader header(bytes);
    const int32_t frames = header.ReadInt(), channels = header.ReadInt(), frequency = header.ReadInt();
    const std::string_view samples = bytes.substr(3 * sizeof(int32_t));
    const bool isPossible = frames >= 0 && (channels == 1 || channels == 2) && frequency > 0;
    const int32_t frameSize = isPossible ? channels * 2 : 1;
    if (!isPossible || samples.size() / size_t(frameSize) < size_t(frames)) throw BinaryError("it is no whole sound");

    const int32_t size = frames * frameSize;
    BinaryWriter wave;
    for (const int32_t number : {ToMagicID('R', 'I', 'F', 'F'), 36 + size, ToMagicID('W', 'A', 'V', 'E'),
                                 ToMagicID('f', 'm', 't', ' '), 16, 1 | channels << 16, frequency, frequency * frameSize,
                                 frameSize | 16 << 16, ToMagicID('d', 'a', 't', 'a'), size})
        wave.WriteInt(number);
    return std::make_shared<const std::string>(wave.Take().append(samples.substr(0, size_t(size))));
}

// ---- Scrambled and packed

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
