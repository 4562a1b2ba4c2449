// A play without picture and sound whose music stands wherever the test puts it.
#pragma once

#include <gtest/gtest.h>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "game/PlayerPrefsKeys.h"
#include "game/play/InGameController.h"

namespace game {

// A test names a moment of the music, steps one frame and reads back which notes were judged.
// HandMusic never advances by itself: At writes its seconds, and the step lets the play read them
// through the clock. Begin has to run before touches are sent, because it loads the stage, hooks
// the recording of judgements to new notes and waits until the play is running. Touches go
// straight into the play's input, and what they bring about gathers as text until Judged takes it.
struct HandMusic : MusicPlayer {
    float seconds = 0;
    // Playing runs on however far seconds goes. A test that needs the end of the song has to write
    // PlayEnd here itself.
    MusicPlayerState state = MusicPlayerState::Stop;
    std::int64_t startedAtMs = -1;

    Task<bool> Initialize(const MusicAsset& music) override {
        clock.tempoMap = music.CreateTempoMap();
        co_return true;
    }
    void Play(std::int64_t startMs) override {
        startedAtMs = startMs;
        state = MusicPlayerState::Playing;
    }
    void Stop() override { state = MusicPlayerState::Stop; }
    void Pause() override { state = MusicPlayerState::Pause; }
    void Resume() override { state = MusicPlayerState::Playing; }
    MusicPlayerState GetPlayerState() const override { return state; }
    std::int64_t GetLength() const override { return 60000; }
    int GetSamplingRate() const override { return 48000; }
    // The heard moment is the one that the test names.
    void UpdateMusicTime() override {
        // The output offset is taken off first, so that the heard time comes out as seconds. With
        // an offset of 40 ms, 2 seconds are stored as 1.96. UpdateBeat has to follow, since it
        // works from the new value.
        clock.rawSeconds = seconds - float(MusicClock::OutputOffsetMs) * 0.001f;
        clock.UpdateBeat();
    }
};

// One beat is half a second. Notes take touches from half a lane beside them and appear two seconds ahead.
class PlayTest : public testing::Test {
  protected:
    static constexpr float Tempo = 120;

    // Has to stay above _scene, whose initializer calls it: members are built in the order of
    // their declaration.
    World _world;
    Scene& _scene = _world.CreateScene("Play");
    HandMusic* _music = nullptr;
    InGameController* _play = nullptr;
    std::map<std::string, std::string> _files = {{"data/InGameParameter.json", R"({
            "_noteArrivalSeconds": 2, "_lifeInitialValue": 200, "_lifeMaxValue": 300, "_timeUntilInGameStarts": 0,
            "_tapParams": {"_inputToleranceWidth": 0.5}, "_flickParams": {"_inputToleranceWidth": 0.5},
            "_holdParams": {"_inputToleranceWidth": 0.5}})"},
                                                {"song.json", R"({"tempoCodes": [{"Tempo": 120}]})"}};
    std::vector<std::string> _judged;  // "beat Judgement Timing"

    PlayTest() {
        SetDataFolder(std::filesystem::temp_directory_path() / "vantrel-play-test");
        PlayerPrefsKeys::DeleteAll();
        // The play's files come from _files alone, and a path that is not there reads as missing.
        // The reader holds this fixture's address, so the destructor has to take it away again.
        SetAssetReader([this](std::string_view path) -> std::optional<std::string> {
            const auto file = _files.find(std::string(path));
            return file == _files.end() ? std::nullopt : std::optional(file->second);
        });
        Restart();
    }
    ~PlayTest() { SetAssetReader(nullptr); }

    static std::string Stage(const std::string& tracks) {
        return R"({"_musicAssetInGame": "song", "_chart": [{"_tracks": [)" + tracks + "]}]}";
    }

    // Replaces the play with a fresh one. Begin is needed again afterwards, because the watch on
    // new notes belonged to the destroyed play. The call from the constructor finds no play to
    // destroy.
    void Restart() {
        if (_play) _play->GetObject().DestroyNow();
        BuildScope scope;
        Object& object = _scene.AddRoot("Play");
        _music = &object.Add<HandMusic>();
        _play = &object.Add<InGameController>();
    }

    template <class T>
    T Await(const Task<T>& task) {
        EXPECT_TRUE(_world.StepUntil([&] { return task.IsDone(); }));
        return task.Result();
    }

    // Everything up to the first frame of the running play, at 0 seconds.
    void Begin(const std::string& tracks, bool isTutorial = false) {
        _files["stage.json"] = Stage(tracks);
        _world.Step(0.01f);
        // Has to come before the stage is set, or notes created while it loads would go unwatched.
        _play->NoteManager().OnCreatedNoteEvent.Add<&PlayTest::Watch>(this);
        ASSERT_TRUE(Await(_play->SetStageData("stage")));
        ASSERT_TRUE(Await(_play->StartToPlay(isTutorial)));
        _play->FinishToIntroduceMusic = true;
        ASSERT_TRUE(_world.StepUntil([&] { return _play->State() == InGameState::Play; }));
        At(0);
    }

    // A frame in which this moment of the music is heard. Fingers before it are judged by the frame before.
    void At(float seconds) {
        _music->seconds = seconds;
        _world.Step(0.01f);
    }

    // A lane is 270 wide, so lane 1.5 lies at x = 405.
    static Vec2 Place(float lane) { return {lane * 270, 100}; }
    void Press(float lane, int finger = 0) { _play->Input().HandleFingerDown(finger, Place(lane)); }
    void Slide(float lane, int finger = 0) { _play->Input().HandleFingerMove(finger, Place(lane)); }
    void Release(float lane, int finger = 0) { _play->Input().HandleFingerUp(finger, Place(lane)); }
    void Tap(float lane) {
        Press(lane);
        Release(lane);
    }
    void Flick(float lane) {
        Press(lane);
        // The flick names finger 0, which is also the one that Press and Release use by default.
        _play->Input().HandleFlick(0);
        Release(lane);
    }

    // Empties the list as well, so each call returns only what was judged since the one before.
    std::vector<std::string> Judged() { return std::exchange(_judged, {}); }

  private:
    void Watch(NoteBase& note) { note.Judged.Add<&PlayTest::OnJudged>(this); }
    void OnJudged(NoteBase& note, NoteJudgement judgement, JudgeTiming timing) {
        // Indexed by the value of the timing: 1 on beat 4 ends the entry in " Fast", while 0 adds
        // nothing.
        static constexpr std::string_view timings[] = {"", " Fast", " Late"};
        _judged.push_back(Join(note.Beat(), " ", EnumNames(&judgement)[int(judgement)].name, timings[int(timing)]));
    }
};

}  // namespace game
