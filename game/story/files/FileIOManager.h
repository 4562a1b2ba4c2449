// The files that the stories write: packed, and scrambled with a key, so that a save isn't read by accident.
//
//   if (_files->WriteBinaryEncode(data.Path(), [&](BinaryWriter& writer) { data.Write(writer); })) return true;
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/audio/SoundFile.h"
#include "engine/data/Binary.h"
#include "game/story/sheets/CustomProjectSetting.h"

namespace game {

class FileIOManager {
  public:
    static std::string SdkPersistentDataPath();  // below the player's own files
    static std::string SdkTemporaryCachePath();  // what can be downloaded again

    // "Save" as the number that a file begins with.
    static constexpr int32_t ToMagicID(char c0, char c1, char c2, char c3) {
        return uint8_t(c0) | uint8_t(c1) << 8 | uint8_t(c2) << 16 | int32_t(uint32_t(uint8_t(c3)) << 24);
    }

    // All of them make the folder, write beside the old file and put the new one in its place. False, with a line in
    // the log, when that fails or the writer throws: the old file stays.
    bool Write(const std::string& path, std::string_view bytes) const;
    bool WriteEncode(const std::string& path, std::string_view bytes) const { return Write(path, Encode(bytes)); }
    bool WriteBinaryEncode(const std::string& path, const std::function<void(BinaryWriter&)>& write) const;
    // Not packed. Every 256 KB begin the key anew, as if they were a file of their own.
    bool WriteEncodeNoCompress(const std::string& path, std::string_view bytes) const;
    // Its frames, channels and frequency, scrambled alone; then 16-bit samples, like WriteEncodeNoCompress.
    bool WriteSound(const std::string& path, SoundFile& sound) const;
    // The same, once it is plain again, for Sound and SoundFile. Throws BinaryError when it isn't whole.
    static FileBytes ReadAudioFromMem(std::string_view bytes);

    // False when there is no such file, or it can't be read. Then the log says why, and it is set aside under another
    // name, so that nothing is written over it.
    bool ReadBinaryDecode(const std::string& path, const std::function<void(BinaryReader&)>& read) const;

    bool Exists(const std::string& path) const;
    void Delete(const std::string& path) const;
    void DeleteDirectory(const std::string& path) const;  // with all that is in it

    std::string Encode(std::string_view bytes) const { return Encode(bytes, cryptKey); }
    static std::string Encode(std::string_view bytes, std::string_view key);  // on any thread
    std::string Decode(std::string_view bytes) const;  // throws BinaryError
    std::string EncodeNoCompress(std::string bytes) const;
    std::string DecodeNoCompress(std::string bytes) const { return EncodeNoCompress(std::move(bytes)); }
    // The same again gives the plain bytes back.
    static void Scramble(std::string& bytes, std::string_view key);

    std::string cryptKey = CustomProjectSetting::Instance().cryptKey;

  private:
    std::string EncodePieces(std::string_view bytes) const;
};

}  // namespace game
