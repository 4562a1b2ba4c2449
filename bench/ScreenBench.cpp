#include "bench/Table.h"
#include "demo/server/Server.h"
#include "engine/audio/Audio.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/net/Http.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/RuntimeBuildConfig.h"
#include "game/app/M00_01View.h"
#include "game/app/ScreenPresenter.h"
#include "game/characters/Artist.h"
#include "game/play/LiveSessionRecord.h"
#include "main/screens/ScreenOpener.h"

using namespace game;

namespace {

// The game without a server, before its first screen.
struct Game {
    Screen screen{{.width = 720, .height = 1280, .headless = true}};
    World world;
    Ui ui{world};

    Game() {
        SetDataFolder(std::filesystem::temp_directory_path() / "vantrel-bench");
        PlayerPrefsKeys::DeleteAll();
        world.buildScene = BuildScene;
        world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
        world.services.Bind<LiveSessionRecord>();
        Installer::InstallAll(world.services);
    }
};

// From one loaded screen to another and back: the frame that costs most.
void OpenScreen(benchmark::State& state) {
    Game game;
    auto& [screen, world, ui] = game;
    ScreenPresenter& screens = world.services.Get<ScreenPresenter>();

    double worst = 0;
    const auto open = [&](const SceneId& target) {
        double start = ProcessorMs(CLOCK_THREAD_CPUTIME_ID);
        const Task<> change = screens.NavigateAsync(target);
        for (; !change.IsDone(); start = ProcessorMs(CLOCK_THREAD_CPUTIME_ID)) {
            screen.Update();
            world.Step(1 / 60.f);
            screen.Present();
            worst = std::max(worst, ProcessorMs(CLOCK_THREAD_CPUTIME_ID) - start);
        }
        if (!screens.IsCurrentScene(target)) throw std::runtime_error("the screen doesn't open");
    };
    const SceneId left("GalleryLeft"), right("GalleryRight");
    M00_01View::firstScreen = left;
    const Task<Ref<Scene>> root = world.LoadScene("M00_01");
    world.StepUntil([&] { return screens.IsCurrentScene(left) && screens.CanInput(); });
    for (int i = 0; i < 3; ++i) open(right), open(left);

    double best = 1e9;
    for (auto _ : state) {
        worst = 0;
        open(right);
        open(left);
        best = std::min(best, worst);
    }
    state.counters["ms"] = best;  // other programs may be busy
    SetLimit(state, "ms", 4);
}
BENCHMARK(OpenScreen)->Name("opening a loaded screen: its dearest frame")->Iterations(20);

// Home as a player sees it who has been here for a while, drawn without a graphics card.
void Home(benchmark::State& state) {
    Game game;
    auto& [screen, world, ui] = game;
    demo::Server server{{.data = DataFolder() / "server", .content = BUILD_DIR "/content", .seed = 1}};
    server.Start();
    RuntimeBuildConfig::Load(server.DeploymentFile());
    ScreenOpener& opener = world.services.Get<ScreenOpener>();
    opener.makePlayer = [&] { return server.MakeVeteran(); };
    const Task<> opening = opener.Open("M02_01");
    const Task<Ref<Scene>> root = world.LoadScene("M00_01");
    const auto step = [&] {
        screen.Update();
        Workers::Finish();
        Http& http = world.services.Get<Http>();
        if (http.IsBusy()) http.WaitForAnswer(20);
        world.Step(1 / 30.f);
    };
    while (!opening.IsDone()) step(), screen.Present();
    const auto next = [&] {
        step();
        Grab({.area = {{0, 0}, {1, 1}}})->Read();  // waits until all is drawn
        screen.Present();
    };
    for (int i = 0; i < 60; ++i) next();
    const Artist* artist = world.FindFirst<Artist>();
    if (!artist || !artist->IsShown()) return Fail(state, "nobody is at home");
    MeasureDrawing(state, 25, 100, next);
}
BENCHMARK(Home)->Name("home with its artist, 720 x 1280, drawn in software")->Iterations(100);

}  // namespace
