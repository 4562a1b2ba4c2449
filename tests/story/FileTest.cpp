// How the stories' files are named, packed and read back.
#include <unistd.h>

#include <gtest/gtest.h>

#include <filesystem>
#include <random>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "game/story/files/AdvBootSetting.h"
#include "game/story/files/ByteCompressor.h"
#include "game/story/files/FileIOManager.h"
#include "game/story/files/FilePathUtil.h"
#include "game/story/sheets/LanguageManager.h"

namespace game {

using namespace std::literals;

TEST(FilePathTest, Paths) {
    using Paths = FilePathUtil;
    const struct {
        std::string found, expected;
    } cases[] = {
        {Paths::Combine({"root", "", "a\\b", "c"}), "root/a/b/c"},
        {Paths::Combine({"root/", "a"}), "root/a"},
        {Paths::Combine({"root", "/abs"}), "/abs"},
        {Paths::GetExtension("a.b/c.png"), ".png"},
        {Paths::GetExtension("a.b/c"), ""},
        {Paths::GetExtension("c."), ""},
        {Paths::ChangeExtension("a.b/c", ".png"), "a.b/c.png"},
        {Paths::GetFileNameWithoutExtension("a/b.png.pavek"), "b.png"},
        {Paths::GetBareFileName("a/b.png.pavek"), "b"},
        {Paths::RemoveLastExtension("a.b/c"), "a"},
        {Paths::RemoveLastExtension(".hidden"), ".hidden"},
        {Paths::GetParentPath("a/b\\c"), "a/b"},
        {Paths::GetParentPath("file.txt"), ""},
        {Paths::GetParentPath("dir"), "dir"},
        {Paths::GetInnerExtension("b.png.PAVEK", ".pavek"), ".png"},
        {Paths::GetInnerExtension("b.png", ".pavek"), ".png"},
        {Paths::ToFileUrl("data/a.txt"), "file:///data/a.txt"},
        {Paths::ToFileUrl("/sd/a"), "file:///sd/a"},
        {Paths::ToFileUrl("https://x"), "https://x"},
        {Paths::NormalizeUri("https://x\\a b\u00e9"), "https://x/a%20b%C3%A9"},
        {FileExtensionRules::ReplaceLegacySoundExtension("a/B.OGG"), "a/B.mp3"},
        {FileExtensionRules::ReplaceLegacySoundExtension("a/b.wav"), "a/b.wav"},
    };
    for (auto& [found, expected] : cases) EXPECT_EQ(found, expected);
    EXPECT_TRUE(Paths::IsAbsoluteUri("https://x"));
    EXPECT_FALSE(Paths::IsAbsoluteUri("Texture/BG/bg01.jpg"));
}

TEST(AdvBootSettingTest, ShortNamesBecomePaths) {
    AdvBootSetting setting;
    LanguageManager languages({.language = "English", .voiceLanguages = {"English", "French"},
                               .ignoreLocalizeVoice = false});
    setting.BootInit("ScenarioResources", true, &languages);
    EXPECT_EQ(setting.bgDirInfo.FileNameToPath("bg01"), "ScenarioResources/Texture/BG/bg01.jpg");
    EXPECT_EQ(setting.bgDirInfo.FileNameToPath("bg01.png"), "ScenarioResources/Texture/BG/bg01.png");
    EXPECT_EQ(setting.bgDirInfo.FileNameToPath(""), "");
    EXPECT_EQ(setting.seDirInfo.FileNameToPath("bell.ogg"), "ScenarioResources/Sound/SE/bell.mp3");
    EXPECT_EQ(setting.VoicePathForCurrentLanguage("v1"), "ScenarioResources/Sound/VoiceEnglish/v1.wav");
    EXPECT_EQ(setting.VoicePathsForAllLanguages("v1").size(), 3);
    languages.SetVoiceLanguage("Dutch");
    EXPECT_EQ(setting.VoicePathForCurrentLanguage("v1"), "ScenarioResources/Sound/Voice/v1.wav");
}

TEST(ByteCompressorTest, TheFormat) {
    EXPECT_EQ(ByteCompressor::Compress(""), "\0\0\0\0"s);
    EXPECT_EQ(ByteCompressor::Compress("aaaaaaaaaa"), "\x0a\0\0\0\0a\x86\0"s);
    // A repeat is found up to 2048 bytes back.
    for (const auto& [gap, isFound] : {std::pair(2048, true), std::pair(2049, false)}) {
        std::string text(size_t(gap), 0);
        for (size_t i = 0; i < text.size(); ++i) text[i] = char(1 + i / 16 * 7 % 255);
        text.replace(0, 5, "\xff\xfe\xff\xfd\xff");
        const size_t alone = ByteCompressor::Compress(text).size();
        EXPECT_EQ(ByteCompressor::Compress(text + "\xff\xfe\xff\xfd\xff").size(), alone + (isFound ? 2 : 5)) << gap;
    }
}

TEST(ByteCompressorTest, EverythingComesBackAndDamageIsSeen) {
    std::mt19937 random(1);
    for (int round = 0; round < 60; ++round) {
        std::string data(random() % 5000, 0);
        for (char& byte : data) byte = char(random() % (1u << (1 + round % 8)));
        const std::string packed = ByteCompressor::Compress(data);
        ASSERT_EQ(ByteCompressor::Decompress(packed), data);
        if (data.empty()) continue;
        EXPECT_THROW(ByteCompressor::Decompress(packed.substr(0, random() % packed.size())), BinaryError);
        std::string damaged = packed;
        for (int i = 0; i < 3; ++i) damaged[random() % damaged.size()] = char(random());
        try {
            EXPECT_LE(ByteCompressor::Decompress(damaged).size(), damaged.size() * 9);
        } catch (const BinaryError&) {
        }
    }
}

struct FileIOTest : testing::Test {
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("vantrel-story-files-" + std::to_string(getpid()));
    std::string path = (folder / "save1").string();
    FileIOManager files;
    std::string logged;

    FileIOTest() {
        std::filesystem::remove_all(folder);
        files.cryptKey = "key";
        SetLogSink([this](LogLevel, std::string_view line) { logged += line; });
    }
    ~FileIOTest() override {
        SetLogSink({});
        std::filesystem::remove_all(folder);
    }
    bool Read(std::string& text) {
        return files.ReadBinaryDecode(path, [&](BinaryReader& reader) { text = reader.ReadText(); });
    }
};

TEST_F(FileIOTest, WhatWasWrittenIsReadAndNotByEverybody) {
    std::string text;
    EXPECT_FALSE(Read(text));
    EXPECT_EQ(logged, "");
    EXPECT_TRUE(files.WriteBinaryEncode(path, [](BinaryWriter& writer) { writer.WriteText("plum wine"); }));
    EXPECT_TRUE(Read(text));
    EXPECT_EQ(text, "plum wine");
    EXPECT_EQ(ReadFile(path)->find("plum"), std::string::npos);

    EXPECT_FALSE(files.WriteBinaryEncode(path, [](BinaryWriter&) { throw std::runtime_error("no words"); }));
    EXPECT_TRUE(Read(text));  // what was there stays
}

TEST_F(FileIOTest, WhatCannotBeReadIsSetAside) {
    files.WriteBinaryEncode(path, [](BinaryWriter& writer) { writer.WriteText("plum wine"); });
    const std::string bytes = *ReadFile(path);
    WriteFile(path, bytes.substr(0, bytes.size() - 1));
    std::string text;
    EXPECT_FALSE(Read(text));
    EXPECT_NE(logged.find(path), std::string::npos);
    EXPECT_FALSE(files.Exists(path));
    EXPECT_TRUE(files.Exists(path + ".old1"));
    std::filesystem::create_directory(path);  // it can't even be opened
    EXPECT_FALSE(Read(text));
    EXPECT_TRUE(files.Exists(path + ".old2"));
}

TEST_F(FileIOTest, WhatIsNotPackedBeginsTheKeyAnewInEveryPiece) {
    const size_t piece = 0x40000;
    const std::string bytes(piece + 2, 'x');  // "key" doesn't fit evenly
    EXPECT_TRUE(files.WriteEncodeNoCompress(path, bytes));
    const std::string written = *ReadFile(path);
    EXPECT_EQ(written.substr(0, piece), files.EncodeNoCompress(bytes.substr(0, piece)));
    EXPECT_EQ(written.substr(piece), files.EncodeNoCompress("xx"));
    EXPECT_EQ(files.DecodeNoCompress(written.substr(piece)), "xx");
}

TEST_F(FileIOTest, ASoundIsWrittenAndReadBack) {
    const auto make = [](int32_t frames, int32_t channels, std::vector<int16_t> samples) {
        BinaryWriter header;
        for (const int32_t number : {frames, channels, 22050}) header.WriteInt(number);
        return header.Take().append(reinterpret_cast<const char*>(samples.data()), samples.size() * sizeof(int16_t));
    };
    const auto check = [](const std::string& bytes) {
        SoundFile sound(FileIOManager::ReadAudioFromMem(bytes));
        EXPECT_EQ(std::tuple(sound.Frames(), sound.Channels(), sound.Rate()), std::tuple(2, 2, 22050));
        float samples[4];
        EXPECT_EQ(sound.Read(samples, 2), 2);
        for (const auto& [sample, expected] : {std::pair(samples[0], 0.f), {samples[1], 0.5f}, {samples[3], -1.f}})
            EXPECT_NEAR(sample, expected, 0.0002f);
    };
    const std::string plain = make(2, 2, {0, 16384, 1, -32767});
    check(plain);
    SoundFile sound(FileIOManager::ReadAudioFromMem(plain));
    EXPECT_TRUE(files.WriteSound(path, sound));
    const std::string written = *ReadFile(path);
    EXPECT_NE(written, plain);
    check(files.DecodeNoCompress(written.substr(0, 12)) + files.DecodeNoCompress(written.substr(12)));

    for (const std::string& broken : {plain.substr(0, 11), plain.substr(0, plain.size() - 1), make(-1, 1, {}),
                                      make(0, 0, {}), make(0x7fffffff, 2, {1, 2})})
        EXPECT_THROW(FileIOManager::ReadAudioFromMem(broken), BinaryError);
}

TEST(ScrambleTest, TheSameAgainUndoesIt) {
    std::string bytes = "\0e\1xyz"s;
    FileIOManager::Scramble(bytes, "key");
    EXPECT_EQ(bytes, "\0e"s + char('\1' ^ 'y') + char('x' ^ 'k') + char('y' ^ 'e') + char('z' ^ 'y'));
    FileIOManager::Scramble(bytes, "key");
    EXPECT_EQ(bytes, "\0e\1xyz"s);
}

}  // namespace game
