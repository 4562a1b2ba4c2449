#include "bench/Table.h"
#include "engine/audio/Audio.h"
#include "engine/core/Assets.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/Installer.h"
#include "game/PlayerPrefsKeys.h"
#include "game/app/M00_01View.h"
#include "game/app/ScreenPresenter.h"
#include "game/play/LiveSessionRecord.h"

using namespace game;

namespace {

// From one loaded screen to another and back: the frame that costs most.
void OpenScreen(benchmark::State& state) {
    Screen screen{{.headless = true}};
    World world;
    Ui ui{world};
    SetDataFolder(std::filesystem::temp_directory_path() / "vantrel-bench");
    PlayerPrefsKeys::DeleteAll();
    world.buildScene = BuildScene;
    world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
    world.services.Bind<LiveSessionRecord>();
    Installer::InstallAll(world.services);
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

}  // namespace
