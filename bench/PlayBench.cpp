#include "bench/Table.h"
#include "engine/audio/Audio.h"
#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/render/Pictures.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/play/LiveSessionRecord.h"
#include "game/play/ScriptedFingers.h"
#include "game/play/screens/PlayHud.h"

using namespace game;

namespace {

constexpr float FrameTime = 1 / 60.f;

std::string Silence(int seconds) {
    constexpr uint32_t rate = 8000;
    const uint32_t size = rate * uint32_t(seconds);
    struct {
        char riff[4] = {'R', 'I', 'F', 'F'};
        uint32_t rest;
        char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
        uint32_t formatSize = 16;
        uint16_t format = 1, channels = 1;
        uint32_t samplesPerSecond = rate, bytesPerSecond = rate;
        uint16_t blockSize = 1, bits = 8;
        char data[4] = {'d', 'a', 't', 'a'};
        uint32_t size;
    } header{.rest = size + 36, .size = size};
    return std::string(reinterpret_cast<const char*>(&header), sizeof header) + std::string(size, char(128));
}

// A song of two minutes whose notes come in chords of four, so many chords a second.
void ProvideSong(double chordsPerSecond) {
    std::string keys;
    for (int chord = 0; chord < 118 * chordsPerSecond; ++chord)
        for (int lane = 0; lane < 4; ++lane)
            keys += Join(keys.empty() ? "" : ",", R"({"type":"NoteKey","_beats":[)", (2 + chord / chordsPerSecond) * 2,
                         R"(],"_lanes":[)", lane, "]}");
    const std::string stage =
        R"({"_musicAssetInGame":"bench-song","_chart":[{"_tracks":[{"_trackType":"TapNote","_chartKeys":[)" + keys +
        "]}]}]}";
    SetAssetReader([stage](std::string_view path) -> std::optional<std::string> {
        if (path == "bench-stage.json") return stage;
        if (path == "bench-song.json") return R"({"file":"bench-song.wav","tempoCodes":[{"Tempo":120}]})";
        if (path == "bench-song.wav") return Silence(120);
        return {};
    });
}

// The whole play of the game, on a stage of its own.
struct Play {
    Screen screen{{.width = 720, .height = 1280, .headless = true}};
    World world;
    Ui ui{world};
    InGameController* play = nullptr;

    Play(double chordsPerSecond, std::string_view scene) {
        SetDataFolder(std::filesystem::temp_directory_path() / "vantrel-bench");
        PlayerPrefsKeys::DeleteAll();
        world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
        world.services.Bind<LiveSessionRecord>();
        Installer::InstallAll(world.services);
        ProvideSong(chordsPerSecond);
        BuildObject(scene, world.CreateScene("Bench"));
        play = world.FindFirst<InGameController>();
        play->IsInvincible = true;
        world.Step(FrameTime);
        const Task<bool> stage = play->SetStageData("bench-stage");
        const Task<bool> start = play->StartToPlay(false);
        world.StepUntil([&] { return start.IsDone(); });
        play->FinishToIntroduceMusic = true;
        if (!world.StepUntil([&] { return play->State() == InGameState::Play; }))
            throw std::runtime_error("the play does not begin");
    }
    ~Play() { SetAssetReader(nullptr); }

    void Next() {
        screen.Update();
        world.Step(FrameTime);
        screen.Present();
    }
};

void FrameOfPlay(benchmark::State& state) {
    Play play(12.5, "<PlayField add='ScriptedFingers'><PlayHud active='true'/></PlayField>");
    play.world.FindFirst<PlayHud>()->Setup(*play.play);
    play.play->NoteArrivalSeconds = 2;
    Pictures::Finish();
    while (play.play->NoteManager().Notes().size() < 100) play.Next();
    MeasureFrames(state, 0.1, [&] { play.Next(); });
}
BENCHMARK(FrameOfPlay)->Name("play with 100 notes in flight")->Iterations(3000);

// Without a graphics card: the concert, the road and the numbers above it.
void DrawnPlay(benchmark::State& state) {
    Play play(2, "<PlayField add='ScriptedFingers'><PlayHud active='true'/></PlayField>");
    play.world.FindFirst<PlayHud>()->Setup(*play.play);
    const auto next = [&] {
        play.screen.Update();
        play.world.Step(FrameTime);
        Grab({.area = {{0, 0}, {1, 1}}})->Read();  // waits until all is drawn
        play.screen.Present();
    };
    Pictures::Finish();
    for (int i = 0; i < 200; ++i) next();
    MeasureDrawing(state, 10, 45, next);
}
BENCHMARK(DrawnPlay)->Name("play, 720 x 1280, drawn in software")->Iterations(100);

void WholeSong(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        auto play =
            std::make_unique<Play>(1, "<InGameController add='StreamedMusicPlayer InputManager ScriptedFingers'/>");
        state.ResumeTiming();
        play->world.StepUntil([&] { return play->play->State() == InGameState::GameClear; }, 8000, FrameTime);
        state.PauseTiming();
        const bool isPlayed =
            play->play->State() == InGameState::GameClear && play->play->ScoreManager.MaxCombo() == 4 * 118;
        if (!isPlayed) return Fail(state, "the fingers don't reach the end of the song");
        play = nullptr;
        state.ResumeTiming();
    }
    SetLimit(state, "ms", 5);
}
BENCHMARK(WholeSong)->Name("song of two minutes without pictures")->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
