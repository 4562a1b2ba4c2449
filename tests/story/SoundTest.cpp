// What is heard of a story: sounds that follow each other, step back, and are saved.
#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/scene/SceneBuilder.h"
#include "game/sound/SoundAssetManager.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/AssetFileManager.h"
#include "game/story/sound/SoundManager.h"
#include "game/story/windows/CanvasViewBgm.h"
#include "game/story/workshop/Rehearsal.h"
#include "game/story/workshop/StoryImporter.h"
#include "tests/audio/Recordings.h"

using namespace game;

namespace {

class SoundTest : public testing::Test {
  protected:
    SoundManager& Prepare() {
        recordings.files["sound/story_a.json"] = R"({"name": "story_a", "cues": [
            {"id": 1, "name": "a_1", "file": "1.wav", "category": "SYSTEM_VOICE"},
            {"id": 2, "name": "a_2", "file": "2.wav", "category": "SYSTEM_VOICE"}]})";
        for (const char* file : {"sound/story_a/1.wav", "sound/story_a/2.wav"})
            recordings.Add(file, 8000, 1, [](double t) { return 0.5 * std::sin(t * 3000); });
        world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Rendered, [this](auto samples) {
            if (!samples.empty()) level = samples[samples.size() - 2];
        }));
        world.services.Bind<SoundAssetManager>();
        world.services.Get<SoundAssetManager>();
        StoryInstaller::InstallAll(episode, StoryStaging::Full);
        return episode.Get<SoundManager>();
    }
    void Step(double seconds) {
        for (double time = 0; time < seconds - 0.01; time += 0.05) world.Step(0.05f);
    }
    IAssetFile& File(const std::string& name) {
        return *episode.Get<AssetFileManager>().GetFileCreateIfMissing("Sound/Voice/" + name + ".wav");
    }

    float level = 0;  // of the last sample
    World world;
    Content& content = (world.services.Bind<Http>(), world.services.Bind<Content>(), world.services.Get<Content>());
    Recordings recordings;  // instead of that content
    Container episode{&world.services};
    SoundManager& sound = Prepare();
};

TEST_F(SoundTest, AVoiceEndsTheOneBeforeUnlessItJoins) {
    sound.PlayVoice("Koharu", File("a_1"));
    EXPECT_TRUE(sound.IsPlayingVoice()) << "while it is still being loaded";
    Step(0.4);
    EXPECT_GT(sound.VoiceLevel("Koharu").loudness, 0);
    EXPECT_EQ(sound.VoiceLevel("Riku").loudness, 0);

    sound.PlayVoice("Riku", File("a_2"), true);
    EXPECT_TRUE(sound.IsPlayingCharacterVoice("Koharu") && sound.IsPlayingCharacterVoice("Riku"));
    sound.PlayVoice("Noa", File("a_2"));
    EXPECT_FALSE(sound.IsPlayingCharacterVoice("Koharu") || sound.IsPlayingCharacterVoice("Riku"));
    Step(1.3);
    EXPECT_FALSE(sound.IsPlayingVoice());
    EXPECT_EQ(sound.CurrentVoiceCharacterLabel, "Noa");

    sound.PlayVoice("Riku", File("a_1"), false, SoundManager::TagBacklogVoice);
    EXPECT_TRUE(sound.IsPlayingOtherVoice());
    EXPECT_FALSE(sound.IsPlayingVoice()) << "the log holds nobody up";
    EXPECT_EQ(sound.CurrentVoiceCharacterLabel, "Noa");
    sound.PlayVoice("Riku", File("nobody_has_it"));
    Step(0.3);
    EXPECT_FALSE(sound.IsPlayingVoice());

    sound.PlayVoice("Koharu", File("a_1"));
    for (const char* other : {"Riku", "Noa"}) sound.PlayVoice(other, File("a_1"), true);
    Step(0.2);
    for (const char* other : {"Riku", "Noa"})
        EXPECT_GT(sound.VoiceLevel(other).loudness, 0) << "all may speak with one recording";
}

TEST_F(SoundTest, MusicStepsBackForVoices) {
    recordings.Add("sound/story_a/1.wav", 8000, 4, [](double) { return 0.4; });
    recordings.Add("sound/story_a/2.wav", 8000, 1, [](double) { return 0.0; });
    sound.PlayBgm(File("a_1"));
    Step(0.5);
    EXPECT_NEAR(level, 0.4f, 0.02f);
    sound.PlayVoice("Koharu", File("a_2"));
    Step(0.5);
    EXPECT_NEAR(level, 0.2f, 0.02f);
    Step(1.2);
    EXPECT_NEAR(level, 0.4f, 0.02f);
}

TEST_F(SoundTest, AViewBringsItsMusic) {
    world.containerAround = [this](const std::string&) { return &episode; };
    const char* view = "<Object add='CanvasViewBgm' CanvasViewBgm.bgm='Sound/Voice/a_1.wav'/>";
    BuildObject(view, world.CreateScene("Gallery")).Get<CanvasViewBgm>()->Open();
    EXPECT_TRUE(sound.IsPlayingBgm());
}

TEST_F(SoundTest, WhileTheStoryStandsStillOnlyTheLogSpeaks) {
    AdvTime& time = episode.Get<AdvTime>();
    sound.PlayVoice("Koharu", File("a_1"));
    Step(0.4);
    time.SetStill(true);
    Step(0.1);
    EXPECT_EQ(sound.VoiceLevel("Koharu").loudness, 0);
    sound.PlayVoice("log", File("a_2"), false, SoundManager::TagBacklogVoice);
    Step(0.4);
    EXPECT_GT(sound.VoiceLevel("log").loudness, 0);
    Step(2);
    EXPECT_FALSE(sound.IsPlayingOtherVoice());
    time.SetStill(false);
    Step(0.2);
    EXPECT_GT(sound.VoiceLevel("Koharu").loudness, 0) << "goes on where it was";
    Step(1);
    EXPECT_FALSE(sound.IsPlayingVoice());
}

TEST_F(SoundTest, MusicGoesOnAndIsWaitedForOnlyWhileItFades) {
    sound.PlayBgm(File("a_1"));
    Step(2.5);
    EXPECT_TRUE(sound.IsPlayingBgm());
    EXPECT_FALSE(sound.IsEnding(SoundManager::IdBgm, ""));
    sound.StopBgm(0.5);
    sound.StopBgm(5);  // the first fade goes on
    EXPECT_FALSE(sound.IsPlayingBgm());
    EXPECT_TRUE(sound.IsEnding(SoundManager::IdBgm, "day")) << "whatever its label";
    Step(0.8);
    EXPECT_FALSE(sound.IsEnding(SoundManager::IdBgm, ""));
    sound.PlayBgm(File("nobody_has_it"));
    Step(0.3);
    EXPECT_TRUE(sound.IsPlayingBgm()) << "the network may bring it later";
}

TEST_F(SoundTest, WhatGoesRoundIsSaved) {
    sound.PlayBgm(File("a_1"), 0.5f);
    sound.PlayAmbience(File("a_2"), 1, true);
    sound.PlaySe(File("a_2"));
    sound.SetGroupVolume(SoundManager::IdSe, 0.25f, 1);
    Step(0.2);
    sound.StopAmbience(1);
    BinaryWriter writer;
    sound.OnWrite(writer);
    sound.StopAll(0);
    sound.SetGroupVolume(SoundManager::IdSe, 1, 0);
    Step(0.2);
    ASSERT_FALSE(sound.IsPlayingBgm());

    BinaryReader reader(writer.Bytes());
    sound.OnRead(reader);
    EXPECT_EQ(reader.Left(), 0u);
    Step(1.5);
    EXPECT_TRUE(sound.IsPlayingBgm());
    EXPECT_FALSE(sound.IsPlayingAmbience() || sound.IsPlayingSe());
    EXPECT_EQ(sound.GetGroupVolume(SoundManager::IdSe), 0.25f);
}

TEST_F(SoundTest, AThreadThatBeginsAnewAfterALoadFindsItsNoise) {
    recordings.Add("sound/story_a/1.wav", 8000, 1, [](double) { return 0.2; });
    constexpr const char* sounds = "Label\tType\tFileName\tCueSheet\nwind\tSe\ta_1\tstory_a\n";
    constexpr const char* rows = "Command\tArg1\tArg2\tArg6\n*Start\nThread\t*Wind\nWait\t\t\t0.1\nEndPage\n"
                                 "Wait\t\t\t9\n*Wind\nSe\twind\ttrue\nWait\t\t\t9\n";
    Rehearsal rehearsal({{{"test", {{"Sound", sounds}}, {{"Start", rows}}}}}, episode.Get<AdvEngine>());
    AdvSaveManager& saves = rehearsal.Engine().SaveManager();
    saves.restartSubThread = true;
    rehearsal.Engine().StartGame();
    Step(0.7);
    EXPECT_NEAR(level, 0.2f, 0.01f);
    rehearsal.Engine().OpenLoadGame(saves.CurrentAutoSaveData());
    Step(0.7);
    EXPECT_NEAR(level, 0.2f, 0.01f) << "not twice";
}

TEST_F(SoundTest, SavedMusicIsFoundByItsLabelWhenItsFileIsCalledOtherwise) {
    struct Row : IAssetFileSettingData, ISoundSettingData {
        const StringGridRow* RowData() const override { return nullptr; }
        std::string_view Key() const override { return "theme"; }
    } row;
    AssetFileManager before, now;
    BinaryWriter writer;
    SoundData{.file = before.GetFileCreateIfMissing("theme_1.wav", &row)}.Write(writer);
    BinaryReader reader(writer.Bytes());
    IAssetFile* theme = now.GetFileCreateIfMissing("theme_2.wav", &row);
    EXPECT_EQ(SoundData::Read(reader, now).file, theme);
}

// The trial's page of sounds: what is heard while each line stands there.
TEST_F(SoundTest, EachSoundRowIsHeard) {
    Rehearsal rehearsal(StoryImporter().Import(SOURCE_DIR "/tests/story/trial"), episode.Get<AdvEngine>());
    std::string heard;
    rehearsal.Engine().Page().OnChangeText.Subscribe([&](const AdvPage& page) {
        heard += page.Text();
        if (sound.IsPlayingBgm()) heard += " Bgm";
        if (sound.IsPlayingAmbience()) heard += " Ambience";
        if (sound.IsPlayingSe()) heard += " Se";
        if (sound.IsPlayingCharacterVoice("Koharu") || sound.IsPlayingCharacterVoice("Towa")) heard += " Voice";
        heard += "\n";
    });
    EXPECT_TRUE(rehearsal.Play("Sounds"));
    EXPECT_EQ(heard,
              "Music. Bgm\n"
              "And birds. Bgm Ambience\n"
              "The horn is over. Bgm Ambience\n"
              "A broom and a clock. Bgm Ambience Se\n"
              "She has spoken. Bgm Ambience\n"
              "He says it again and again. Bgm Ambience Voice\n"
              "Softer. Bgm Ambience\n"
              "Silence.\n"
              "A broom alone. Se\n"
              "All waits are over.\n");

    sound.SetGroupVolume(SoundManager::IdBgm, 0.5f, 0);
    rehearsal.Engine().StartGame("Sounds");
    Step(0.1);
    EXPECT_EQ(sound.GetGroupVolume(SoundManager::IdBgm), 1) << "a new beginning knows nothing of the last one's end";
}

}  // namespace
