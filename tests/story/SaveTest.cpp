// Saves of a story: what comes back, and what a damaged one costs.
#include <unistd.h>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <random>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/render/Screen.h"
#include "game/story/StoryInstaller.h"
#include "game/story/saves/AdvSaveManager.h"
#include "game/story/saves/AdvSystemSaveData.h"
#include "game/story/script/AdvEngine.h"
#include "game/story/settings/AdvConfig.h"
#include "game/story/sheets/LanguageManager.h"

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

TEST_F(SaveTest, WhatIsTooOldOrForeignIsSetAsideAndTheSlotEmpty) {
    const auto saves = Manager();
    saves->UpdateAutoSaveData("title");
    saves->WriteAutoSaveData();
    EXPECT_TRUE(saves->ReadAutoSaveData());
    const std::string path = saves->AutoSaveData().Path();
    EXPECT_EQ(path, (folder / "Pavek/Save/story_01_01/saveAuto").string());
    const FileIOManager& files = episode.Get<FileIOManager>();
    const std::string good = files.Decode(*ReadFile(path));
    EXPECT_EQ(good.substr(0, 4), "Save");
    std::string newer = good;
    ++newer[4];
    files.WriteEncode(path, newer);
    EXPECT_TRUE(saves->ReadAutoSaveData());
    for (const int place : {0, 4}) {
        std::string other = good;
        --other[size_t(place)];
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

// ---- What persists across all stories

TEST_F(SaveTest, MarksBelongToTheirEpisode) {
    struct Step {
        const char* episode;
        int page;
        bool isRead;
    };
    {
        const auto system = episode.Make<AdvSystemSaveData>();
        EXPECT_FALSE(system->Init({&camera}));
        system->SetEpisode("story_01_01");
        for (const int page : {3, 2}) system->AddReadPage("Start", page);
        system->AddSelection("Yes", "Left");
        system->GalleryData.AddCgLabel("sea");
        EXPECT_TRUE(system->Write());
    }
    camera.state = "";
    const auto system = episode.Make<AdvSystemSaveData>();
    EXPECT_TRUE(system->Init({&camera}));
    EXPECT_EQ(camera.state, "near");
    for (const auto& [name, page, isRead] : {Step{"story_01_01", 3, true}, {"story_01_01", 4, false}, {"story_01_02", 0, false}}) {
        system->SetEpisode(name);
        EXPECT_EQ(system->IsReadPage("Start", page), isRead) << name << page;
    }
    system->SetEpisode("story_01_01");
    EXPECT_TRUE(system->IsSelected("Yes", "Left"));
    EXPECT_FALSE(system->IsSelected("Yes", "Right"));
    EXPECT_TRUE(system->GalleryData.CheckCgLabel("sea"));
    EXPECT_FALSE(system->GalleryData.CheckSceneLabel("sea"));
}

TEST_F(SaveTest, AnUnreadableSystemSaveIsSetAsideBeforeItIsWrittenAgain) {
    const auto system = episode.Make<AdvSystemSaveData>();
    system->Init({});
    system->Write();
    const FileIOManager& files = episode.Get<FileIOManager>();
    std::string newer = files.Decode(*ReadFile(system->Path()));
    ++newer[4];
    files.WriteEncode(system->Path(), newer);
    EXPECT_FALSE(system->Init({}));
    EXPECT_TRUE(system->Write());
    EXPECT_EQ(files.Decode(*ReadFile(system->Path() + ".old1")), newer);
}

TEST_F(SaveTest, ASystemSaveWithADamagedPartIsSetAsideToo) {
    struct Reader : Part {
        using Part::Part;
        void OnRead(BinaryReader& reader) override { reader.ReadBytes(); }
    } damaged("CameraManager", "near");
    const auto system = episode.Make<AdvSystemSaveData>();
    system->Init({&camera});
    system->AddReadPage("Start", 3);
    system->Write();
    const auto again = episode.Make<AdvSystemSaveData>();
    EXPECT_TRUE(again->Init({&damaged}));
    EXPECT_TRUE(again->IsReadPage("Start", 3));
    EXPECT_TRUE(episode.Get<FileIOManager>().Exists(system->Path() + ".old1"));
}

TEST_F(SaveTest, AParameterKeepsTheLanguageForAllGames) {
    const World world;
    LanguageManager& languages = LanguageManager::Instance();
    const std::string before = languages.CurrentLanguage();
    const auto play = [&](const std::string& chosen) {
        Container game;
        StoryInstaller::InstallAll(game, StoryStaging::Silent);
        AdvEngine& engine = game.Get<AdvEngine>();
        engine.languageKeyOfParam = "language";
        engine.BootFromExportData({{{"test", {{"Param", "Label\tType\tFileType\nlanguage\tString\tSystem"}}, {}}}});
        const std::string found = languages.CurrentLanguage();
        languages.SetCurrentLanguage(chosen);
        engine.WriteSystemData();
        return found;
    };
    play("French");
    languages.SetCurrentLanguage("English");
    EXPECT_EQ(play(before), "French");
}

TEST_F(SaveTest, HowSomebodyReadsIsKept) {
    AdvConfig config;
    config.Current().messageSpeedRead = 0.25f;
    config.ToggleAuto();
    config.SetVolume(AdvConfig::Volume::Voice, 0.125f);
    config.SetTaggedMasterVolume("Riku", 0.5f);
    BinaryWriter writer;
    config.OnWrite(writer);
    const auto read = [](AdvConfig& other, std::string_view bytes) {
        BinaryReader reader(bytes);
        other.OnRead(reader);
    };
    AdvConfig other;
    read(other, writer.Bytes());
    EXPECT_TRUE(other.IsAutoBrPage());
    EXPECT_EQ(other.Current().messageSpeedRead, 0.25f);
    EXPECT_EQ(other.GetVolume(AdvConfig::Volume::Voice), 0.125f);
    EXPECT_EQ(other.TryGetTaggedMasterVolume("Riku"), 0.5f);
    EXPECT_EQ(other.TryGetTaggedMasterVolume("Others"), 1.f);
    EXPECT_FALSE(other.TryGetTaggedMasterVolume("Noa"));

    other.InitDefaultAll();
    EXPECT_TRUE(other.IsAutoBrPage());
    EXPECT_EQ(other.GetVolume(AdvConfig::Volume::Voice), 0.75f);
    other.InitDefault();
    EXPECT_FALSE(other.IsAutoBrPage());

    other.dontSaveAuto = other.ignoreSoundVolume = true;
    read(other, writer.Bytes());
    EXPECT_FALSE(other.IsAutoBrPage());
    EXPECT_EQ(other.GetVolume(AdvConfig::Volume::Voice), 0.75f);
    EXPECT_EQ(other.Current().messageSpeedRead, 0.25f);

    // The window is as the player has it, unless the game wants it as it was.
    {
        Screen screen({.width = 40, .height = 40, .headless = true});
        config.ToggleFullScreen();
        EXPECT_TRUE(screen.IsFullScreen());
        writer = {};
        config.OnWrite(writer);
        for (const bool isKept : {false, true}) {
            screen.SetFullScreen(false);
            AdvConfig next;
            next.dontSaveFullScreen = !isKept;
            read(next, writer.Bytes());
            EXPECT_EQ(next.IsFullScreen(), isKept);
            EXPECT_EQ(screen.IsFullScreen(), isKept);
        }
    }

    // An old record: its version, two flags that nobody uses any more, and an end behind auto mode.
    std::string old = writer.Bytes();
    old[0] = 0;
    constexpr size_t reserved = 4 + 5 + 8 * 4 + 4;
    old[reserved] = 2;
    old.insert(reserved + 4, 2, '\1');
    AdvConfig late;
    read(late, std::string_view(old).substr(0, reserved + 4 + 2 + 1));
    EXPECT_TRUE(late.IsAutoBrPage());
    EXPECT_EQ(late.Current().messageSpeedRead, 0.5f);
}

}  // namespace game
