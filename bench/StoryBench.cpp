#include <thread>

#include "bench/Table.h"
#include "engine/content/Content.h"
#include "engine/core/Workers.h"
#include "engine/core/World.h"
#include "engine/render/Draw.h"
#include "engine/render/Screen.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/characters/Artist.h"
#include "game/story/StoryInstaller.h"
#include "game/story/files/AssetFileManager.h"
#include "game/story/workshop/Rehearsal.h"

using namespace game;

namespace {

// Lines with their pictures, sounds and branches, as writers mix them: ten rows are four pages.
AdvImportScenarios Chapter(int rows) {
    std::string text =
        "Command\tArg1\tArg2\tArg3\tArg4\tArg5\tArg6\tWaitType\tPageCtrl\tText\tVoice\tWindowType\n*Start\n";
    for (int i = 0; i < rows / 10; ++i)
        text +=
            "Bg\tstop_night\n"
            "\tKoharu\tsmile\t\t\t\t0.2\t\t\tYou go first! And you! And you! Oh. That was the bus.\tv_001\n"
            "Se\tbell\n"
            "\t\t\t\t\t\t\t\tBr\tNobody has ever asked when the driver sleeps.\n"
            "\tSei\t\t\t\t\t\t\t\tSit down.\n"
            "If\tcoins >= 3 && !met\n"
            "\t\t\t\t\t\t\t\t\tThe tram never moves before the next stop has been said.\n"
            "Param\tcoins += 1\n"
            "EndIf\n"
            "\tNoa\tgrin\t\t\t\t\t\t\tWatch.\n";
    return {{{"bench",
              {{"Param", "Label\tType\tValue\ncoins\tInt\t0\nmet\tBool\tfalse\n"},
               {"Texture", "Label\tType\tFileName\nstop_night\tBg\tstop_night\n"},
               {"Sound", "Label\tType\tFileName\nbell\tSe\tbell\n"},
               {"Character",
                "CharacterName\tFileType\tFileName\nKoharu\t3D\tkoharu_school\nSei\t3D\tsei_school\n"
                "Noa\t3D\tnoa_school\n"}},
              {{"Start", std::move(text)}}}}};
}

void RowsIntoCommands(benchmark::State& state) {
    World world;
    const AdvImportScenarios chapter = Chapter(10'000);
    for (auto _ : state) Rehearsal episode(chapter);
    SetLimit(state, "ms", 10);
}
BENCHMARK(RowsIntoCommands)->Name("10,000 rows of a story's sheet into commands")->Unit(benchmark::kMillisecond);

void PagesReadThrough(benchmark::State& state) {
    World world;
    Rehearsal episode(Chapter(2'500));  // 1,000 pages
    episode.isTracing = false;
    for (auto _ : state) episode.Play();
    SetLimit(state, "ms", 10);
}
BENCHMARK(PagesReadThrough)
    ->Name("1,000 pages of a story read through without pictures")
    ->Unit(benchmark::kMillisecond);

// While a page is read, the places and artists of the next ones arrive.
void LoadingAhead(benchmark::State& state) {
    Screen screen{{.headless = true}};
    World world;
    Ui ui{world};
    Container episode(&world.services);
    episode.Bind<Http>();
    episode.Bind<Content>();
    StoryInstaller::InstallAll(episode, StoryStaging::Full);
    auto& files = episode.Get<AssetFileManager>();
    for (const char* name : {"pictures/place/bus/day", "models/koharu_school", "pictures/place/tram/lamps",
                             "models/riku_school", "pictures/place/hall/show", "models/noa_idol"})
        files.Preload(*files.GetFileCreateIfMissing(name), &state);
    double worst = 0;
    for (auto _ : state) {
        const double start = ProcessorMs(CLOCK_THREAD_CPUTIME_ID);
        screen.Update();
        world.Step(1 / 60.f);
        screen.Present();
        worst = std::max(worst, ProcessorMs(CLOCK_THREAD_CPUTIME_ID) - start);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));  // as a screen does
    }
    if (!files.IsLoadEnd()) Fail(state, "the files haven't come");
    state.counters["ms"] = worst;
    SetLimit(state, "ms", 1);
}
BENCHMARK(LoadingAhead)->Name("the next pages of a story are loaded: the dearest frame")->Iterations(300);

// The most that a page asks for, without a graphics card: three artists speak in the rain, and the light is soft. The
// option for fast pictures halves the work.
void HeaviestPage(benchmark::State& state) {
    Screen screen{{.width = 720, .height = 1280, .headless = true}};
    World world;
    Ui ui{world};
    SetRenderScale(state.range(0) ? 0.5f : 1);
    Scene& scene = world.CreateScene("Bench");
    StoryInstaller::InstallAll(scene.container, StoryStaging::Silent);
    BuildObject("<StoryStage/>", scene);
    BuildObject("<StoryEffects/>", scene);
    auto& engine = scene.container.Get<AdvEngine>();
    Rehearsal episode({{{"bench",
                         {{"Texture", "Label\tType\tFileType\tFileName\nbus\tBg\tPlace\tbus/rain\n"},
                          {"Particle", "Label\tFileName\nrain\tStoryRain\n"},
                          {"Layer", "LayerName\tType\tOrder\tX\nplace\tBg\t0\nleft\tCharacter\t10\t-200\n"
                                    "center\tCharacter\t11\t0\nright\tCharacter\t12\t200\nweather\tSprite\t20\n"},
                          {"Character", "CharacterName\tFileType\tFileName\nKoharu\tCustom\tkoharu_school\n"
                                        "Noa\tCustom\tnoa_school\nSei\tCustom\tsei_school\n"}},
                         {{"Start", "Command\tArg1\tArg2\tArg3\tAnim1\tText\n*Start\nBg\tbus\nParticle\train\n"
                                    "Character\tKoharu\t\tleft\ttalk\nCharacter\tNoa\t\tcenter\ttalk\n"
                                    "Character\tSei\t\tright\ttalk\nImageEffect\tSpriteCamera\tBloom\n\t\t\t\t\tRain.\n"}}}}},
                      engine);
    engine.StartGame();
    const auto dot = std::make_shared<RenderTexture>(1, 1);
    const auto next = [&] {
        screen.Update();
        Workers::Finish();
        world.Step(1 / 30.f);
        Blit(Grab({}), {.target = dot});
        dot->Read();  // waits until all is drawn
        screen.Present();
    };
    const auto isThere = [&] {
        const auto artists = world.FindAll<Artist>();
        return artists.size() == 3 && std::ranges::all_of(artists, &Artist::IsShown);
    };
    for (int i = 0; i < 600 && !isThere(); ++i) next();
    if (!isThere()) Fail(state, "the artists haven't come");
    for (int i = 0; i < 30; ++i) next();
    MeasureDrawing(state, state.range(0) ? 17 : 33, state.range(0) ? 50 : 100, next);
    SetRenderScale(1);
}
BENCHMARK(HeaviestPage)->Name("the heaviest page of a story, 720 x 1280, drawn in software")->Arg(0)->Iterations(100);
BENCHMARK(HeaviestPage)->Name("the same as a fast picture")->Arg(1)->Iterations(100);

}  // namespace
