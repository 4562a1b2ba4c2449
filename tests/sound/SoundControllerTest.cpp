#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "game/PlayerPrefsKeys.h"
#include "game/master/ClientMaster.h"
#include "game/sound/SoundAssetManager.h"
#include "game/sound/SoundController.h"
#include "game/sound/SoundInitializer.h"
#include "tests/audio/Recordings.h"

using namespace game;

// Every sound is a steady tone, told by its height: tones that sound together add up.
struct SoundControllerTest : testing::Test {
    World world;
    Recordings recordings;
    float level = 0;  // of the last sample
    SoundController* sound;
    SoundAssetManager* assets;

    SoundControllerTest() {
        recordings.Add("sound/test/long.wav", 48000, 4, [](double) { return 0.1; });
        recordings.Add("sound/test/short.wav", 48000, 0.5, [](double) { return 0.2; });
        recordings.Add("sound/test/band.wav", 48000, 4, [](double second) { return second < 2 ? 0.1 : 0.2; });
        recordings.Add("sound/test/piano.wav", 48000, 4, [](double second) { return second < 2 ? 0.3 : 0.4; });
        recordings.files["sound/test.json"] = R"({"cues": [
            {"id": 1, "name": "long", "file": "long.wav", "category": "SYSTEM_SE"},
            {"id": 2, "name": "short", "file": "short.wav", "category": "SYSTEM_SE"},
            {"id": 3, "name": "band", "file": "band.wav", "category": "SYSTEM_MUSIC", "calm": "piano"},
            {"id": 4, "name": "piano", "file": "piano.wav", "category": "SYSTEM_MUSIC"}]})";
        recordings.files["sound/dummy.json"] = R"({"cues": []})";
        world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Rendered, [this](auto samples) {
            if (!samples.empty()) level = samples[samples.size() - 2];
        }));
        world.services.Bind<ClientMaster>();
        world.services.Bind<SoundAssetManager>();
        world.services.Bind<SoundController>();
        sound = &world.services.Get<SoundController>();
        assets = &world.services.Get<SoundAssetManager>();
        world.services.Get<ClientMaster>().AssetVoice.SetRows({{{"long"}, "test", 1}, {{"short"}, "test", 2}});
    }

    float After(float seconds) {
        while (seconds > 0) world.Step(0.05f), seconds -= 0.05f;
        return std::round(level * 100) / 100;
    }
};

TEST_F(SoundControllerTest, EffectsAreStoppedByName) {
    PlayingSound first = sound->PlaySe("long", "test");
    sound->PlaySe("long", "test");
    sound->PlaySe("short", "test");
    EXPECT_NEAR(After(0.2f), 0.325f, 0.01f);  // the second one is quieter
    EXPECT_NEAR(After(0.6f), 0.125f, 0.01f);
    sound->StopSe("long", "test", StopMode::AtOnce, true);
    EXPECT_NEAR(After(0.2f), 0.025f, 0.01f);
    EXPECT_FALSE(first.IsPlaying());

    sound->PlaySe("short", "test");  // takes over the first one's source
    first.Stop();
    EXPECT_NEAR(After(0.2f), 0.225f, 0.01f);
    sound->StopSe("long", "test");
    EXPECT_FLOAT_EQ(After(0.4f), 0);

    sound->PlaySe("absent", "test");
    sound->PlaySe("short", "absent");
    EXPECT_FLOAT_EQ(After(0.2f), 0);
}

TEST_F(SoundControllerTest, EqualSoundsTogetherAreNoBlast) {
    for (int card = 0; card < 10; ++card) sound->PlaySe("short", "test");
    EXPECT_LT(After(0.1f), 0.34f);  // of 0.2 each
    After(0.5f);
    sound->PlaySe("short", "test");
    EXPECT_FLOAT_EQ(After(0.1f), 0.2f);
}

TEST_F(SoundControllerTest, SharedLoopsEndWithTheirLastUser) {
    sound->StopLoopSe("short", "test");
    sound->PlayLoopSe("short", "test");
    sound->PlayLoopSe("short", "test");
    EXPECT_FLOAT_EQ(After(2), 0.2f);
    sound->StopLoopSe("short", "test", StopMode::AtOnce);
    EXPECT_FLOAT_EQ(After(0.2f), 0.2f);
    sound->StopLoopSe("short", "test", StopMode::AtOnce);
    EXPECT_FLOAT_EQ(After(0.2f), 0);

    sound->PlayLoopSe("short", "test");
    sound->PlayLoopSe("short", "test");
    sound->StopLoopSe("short", "test", StopMode::Release, true);
    EXPECT_FLOAT_EQ(After(0.2f), 0);
    sound->PlayLoopSe("short", "test");
    EXPECT_FLOAT_EQ(After(0.2f), 0.2f);

    sound->PlayLoopSe("short", "test");
    sound->PlaySe("long", "test");
    sound->StopAllSe(true);
    EXPECT_FLOAT_EQ(After(0.4f), 0.1f);
    sound->PlayLoopSe("short", "test");
    sound->StopAllSe();
    EXPECT_FLOAT_EQ(After(0.4f), 0);
    sound->PlayLoopSe("short", "test");
    sound->StopLoopSe("short", "test");
    EXPECT_FLOAT_EQ(After(0.4f), 0);
}

TEST_F(SoundControllerTest, OnlyTheNewestMusicPlays) {
    sound->PlayBgm("long", "test", 1);
    sound->PlayBgm("", "test", 1);
    EXPECT_FLOAT_EQ(After(1), 0.1f);
    sound->PlayBgm("long", "test", 1);
    sound->PlayBgm("short", "test", 1);
    EXPECT_NEAR(After(0.25f), 0.15f, 0.03f);  // each fades
    EXPECT_FLOAT_EQ(After(0.75f), 0.2f);
    sound->PlayBgm("absent", "test", 1);
    EXPECT_FLOAT_EQ(After(1), 0.2f);

    sound->PlayBgm("short", "test", 0);  // has no calm version
    EXPECT_FLOAT_EQ(After(1), 0.2f);
    sound->SetBgmSourceVolume(0);
    EXPECT_FLOAT_EQ(After(1), 0);
    sound->SetBgmSourceVolume(1);
    EXPECT_FLOAT_EQ(After(1), 0.2f);

    const Task<> stopping = sound->StopBgm();
    sound->PlayBgm("long", "test", 1);  // begins once the other is silent
    EXPECT_GT(After(0.3f), 0);
    EXPECT_FALSE(stopping.IsDone());
    After(1);
    EXPECT_TRUE(stopping.IsDone());
    EXPECT_FLOAT_EQ(After(0.1f), 0.1f);
    sound->StopBgm();
    EXPECT_FLOAT_EQ(After(1), 0);
}

TEST_F(SoundControllerTest, MusicGoesOnInItsCalmVersion) {
    sound->PlayBgm("band", "test", 1);
    EXPECT_FLOAT_EQ(After(1), 0.1f);
    sound->PlayBgm("band", "test", 0);
    EXPECT_FLOAT_EQ(After(0.7f), 0.3f);
    EXPECT_FLOAT_EQ(After(0.5f), 0.4f);
    sound->PlayBgm("band", "test", 1);
    EXPECT_FLOAT_EQ(After(0.7f), 0.2f);
}

TEST_F(SoundControllerTest, MusicStepsBackWhileAnybodySpeaks) {
    sound->PlayBgm("long", "test", 1);
    EXPECT_FLOAT_EQ(After(0.7f), 0.1f);
    sound->PlayVoice("short");
    EXPECT_FLOAT_EQ(After(0.3f), 0.25f);
    sound->SetBgmSourceVolume(0);
    EXPECT_FLOAT_EQ(After(0.6f), 0);  // muted music stays muted when the voice has ended
    sound->SetBgmSourceVolume(1);
    EXPECT_FLOAT_EQ(After(0.3f), 0.1f);
}

TEST_F(SoundControllerTest, VoicesTellTheirEnd) {
    std::string ended;
    const auto tell = [&](const char* name) { return [&ended, name] { ended += name; }; };
    sound->PlayVoice("short", tell("short "));
    sound->PlayVoice("unknown", tell("unknown "));
    sound->PlayVoice("long", tell("long "));
    EXPECT_FLOAT_EQ(After(0.2f), 0.3f);
    After(0.5f);
    EXPECT_EQ(ended, "unknown short ");
    const Task<> silence = sound->StopAllVoice();
    After(0.3f);
    EXPECT_TRUE(silence.IsDone());
    EXPECT_EQ(ended, "unknown short long ");

    ended.clear();
    sound->PlayVoiceSingle("long", tell("long "));
    EXPECT_TRUE(sound->IsVoicePlayingSingle("long"));
    EXPECT_FLOAT_EQ(After(0.2f), 0.1f);
    sound->PlayVoiceSingle("short", tell("short "));
    EXPECT_FALSE(sound->IsVoicePlayingSingle("long"));
    EXPECT_FLOAT_EQ(After(0.3f), 0.2f);
    After(0.5f);
    EXPECT_FALSE(sound->IsVoicePlayingSingle("short"));
    EXPECT_EQ(ended, "long short ");
}

TEST_F(SoundControllerTest, VolumesAreSavedWhereTheyHaveASetting) {
    SetDataFolder(testing::TempDir() + "sound-test");
    PlayerPrefsKeys::Open();
    PlayerPrefsKeys::DeleteAll();
    const std::pair<SoundCategory, PlayerPrefsKeys::Key> cases[] = {
        {SoundCategory::LIVE_MUSIC, {}},
        {SoundCategory::LIVE_SE, PlayerPrefsKeys::INGAME_SE},
        {SoundCategory::LIVE_VOICE, PlayerPrefsKeys::INGAME_VOICE},
        {SoundCategory::SYSTEM_MUSIC, {}},
        {SoundCategory::SYSTEM_SE, PlayerPrefsKeys::OPTION_SYSTEM_SE},
        {SoundCategory::SYSTEM_VOICE, PlayerPrefsKeys::OPTION_SYSTEM_SV}};
    for (const auto& [category, key] : cases) {
        EXPECT_EQ(assets->GetCategoryVolume(category), 1);
        assets->SetCategoryVolume(category, 0.5f);
        PlayerPrefsKeys::Open();
        EXPECT_EQ(assets->GetCategoryVolume(category), key.empty() ? 1 : 0.5f);
        EXPECT_EQ(key.empty() ? 0.5f : PlayerPrefsKeys::GetFloat(key), 0.5f);
    }
    sound->PlaySe("long", "test");
    EXPECT_FLOAT_EQ(After(0.2f), 0.05f);
    assets->ApplyCategoryVolume(SoundCategory::SYSTEM_SE, 0);
    EXPECT_FLOAT_EQ(After(0.2f), 0);
    EXPECT_EQ(assets->GetCategoryVolume(SoundCategory::SYSTEM_SE), 0.5f);
}

TEST_F(SoundControllerTest, StartsWithoutItsSounds) {
    EXPECT_TRUE(assets->LoadCueSheetAsync("absent", true).Result().IsLoaded());
    EXPECT_FALSE(assets->LoadCueSheetAsync("absent").Result().IsLoaded());
    world.services.Bind<SoundInitializer>();
    world.services.Initialize();
    const Task<> waiting = world.services.Get<SoundInitializer>().WaitUntilInitializedAsync();
    After(0.1f);
    EXPECT_TRUE(waiting.IsDone());
}
