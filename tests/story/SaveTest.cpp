// Saves of a story: what comes back, and what a damaged one costs.
#include <unistd.h>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <random>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "game/story/saves/AdvSaveManager.h"

namespace game {

namespace {

struct Part : IAdvCustomSaveDataIO {
    std::string key, state;
    Part(std::string key, std::string state) : key(std::move(key)), state(std::move(state)) {}
    std::string SaveKey() const override { return key; }
    void OnWrite(BinaryWriter& writer) override { writer.WriteText(state); }
    void OnRead(BinaryReader& reader) override { state = reader.ReadText(); }
    void OnClear() override { state = "clear"; }
};

struct SaveTest : testing::Test {
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("vantrel-story-saves-" + std::to_string(getpid()));
    Container episode;
    Part player{"ScenarioPlayer", "page 3"}, camera{"CameraManager", "near"}, windows{"MessageWindowManager", "two"};
    std::string logged;

    SaveTest() {
        std::filesystem::remove_all(folder);
        SetDataFolder(folder);
        SetLogSink([this](LogLevel, std::string_view line) { logged += line; });
        episode.BindInstance(std::make_shared<FileIOManager>());
    }
    ~SaveTest() override {
        SetLogSink({});
        SetDataFolder({});
        std::filesystem::remove_all(folder);
    }
    std::shared_ptr<AdvSaveManager> Manager() {
        auto saves = episode.Make<AdvSaveManager>();
        saves->directoryName = "Save/story_01_01";
        saves->AddParticipant(windows);
        saves->SetEngineParticipants(player, {&camera});
        saves->Init();
        return saves;
    }
};

}  // namespace

TEST_F(SaveTest, ASlotHoldsThePlaceAndItsPicture) {
    const auto saves = Manager();
    EXPECT_FALSE(saves->WriteSaveData(saves->SaveDataList()[0]));
    EXPECT_EQ(logged, "SaveData is Disabled");
    saves->UpdateAutoSaveData("The First Song");
    Image screen(4, 4);
    screen.At(3, 3)[0] = 200;
    saves->SetCaptureTexture(std::make_shared<const Image>(screen));
    saves->defaultSetting.captureWidth = 2;
    player.state = camera.state = windows.state = "later";
    EXPECT_TRUE(saves->WriteSaveData(saves->SaveDataList()[8]));

    const auto again = Manager();
    again->ReadAllSaveData();
    const AdvSaveData& slot = again->SaveDataList()[8];
    EXPECT_TRUE(slot.IsSaved());
    EXPECT_FALSE(again->SaveDataList()[0].IsSaved());
    EXPECT_EQ(slot.Title(), "The First Song");
    EXPECT_LT(std::chrono::abs(DateTime::Now() - slot.Date()), std::chrono::minutes(1));
    ASSERT_TRUE(slot.Texture());
    EXPECT_EQ(slot.Texture()->width, 2);
    EXPECT_EQ(slot.Texture()->height, 256);
    EXPECT_EQ(slot.Texture()->At(1, 255)[0], 200);

    again->ClearParticipants();
    EXPECT_EQ(windows.state, "clear");
    again->RestoreAll(slot);
    EXPECT_EQ(camera.state, "near");
    EXPECT_EQ(windows.state, "two");
    EXPECT_EQ(player.state, "later");  // goes on when the others are there
    again->RestorePlayer(slot);
    EXPECT_EQ(player.state, "page 3");
}

TEST_F(SaveTest, OneDamagedOrMissingPartCostsNoOther) {
    const auto saves = Manager();
    struct Reader : Part {
        using Part::Part;
        void OnRead(BinaryReader& reader) override { reader.ReadBytes(); }
    } damaged("CameraManager", "near"), unknown("GuiManager", "new");
    saves->UpdateAutoSaveData("");
    saves->SetEngineParticipants(player, {&damaged, &unknown});
    windows.state = "";
    saves->RestoreAll(saves->CurrentAutoSaveData());
    EXPECT_EQ(windows.state, "two");
    EXPECT_EQ(unknown.state, "new");
    EXPECT_THAT(logged, testing::HasSubstr("CameraManager"));
    EXPECT_THAT(logged, testing::HasSubstr("Not found Save data Key [GuiManager] "));
}

TEST_F(SaveTest, WhatIsNewerOrForeignIsSetAsideAndTheSlotEmpty) {
    const auto saves = Manager();
    saves->UpdateAutoSaveData("title");
    saves->WriteAutoSaveData();
    EXPECT_TRUE(saves->ReadAutoSaveData());
    const std::string path = saves->AutoSaveData().Path();
    EXPECT_EQ(path, (folder / "Pavek/Save/story_01_01/saveAuto").string());
    const FileIOManager& files = episode.Get<FileIOManager>();
    const std::string good = files.Decode(*ReadFile(path));
    EXPECT_EQ(good.substr(0, 4), "Save");
    for (const int place : {0, 4}) {
        std::string other = good;
        ++other[size_t(place)];
        files.WriteEncode(path, other);
        EXPECT_FALSE(saves->ReadAutoSaveData());
        EXPECT_FALSE(saves->AutoSaveData().IsSaved());
        EXPECT_FALSE(files.Exists(path));
    }
    EXPECT_TRUE(files.Exists(path + ".old2"));
    saves->isAutoSave = false;
    EXPECT_FALSE(saves->WriteAutoSaveData());
}

// Whatever the bytes are: an error, never more.
TEST_F(SaveTest, AnyBytesAreSurvived) {
    const auto saves = Manager();
    saves->UpdateAutoSaveData("title");
    BinaryWriter writer;
    saves->CurrentAutoSaveData().Write(writer);
    std::minstd_rand random(1);
    for (int round = 0; round < 300; ++round) {
        std::string bytes = writer.Bytes().substr(0, random() % 4 ? writer.Bytes().size() : random() % writer.Bytes().size());
        for (int i = 0; i < 2 && !bytes.empty(); ++i) bytes[random() % bytes.size()] = char(random());
        AdvSaveData data(AdvSaveData::SaveDataType::Default, "slot");
        try {
            BinaryReader reader(bytes);
            data.Read(reader);
            saves->RestoreAll(data);
        } catch (const BinaryError&) {
            EXPECT_FALSE(data.IsSaved());
        }
    }
}

}  // namespace game
