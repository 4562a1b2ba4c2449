// Artists as models who speak, each frame with a new pose and a new mouth.
#include "bench/Table.h"
#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/model/FigureMotion.h"
#include "engine/model/ModelView.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "game/characters/Artist.h"

using namespace engine;

namespace {

// What the main thread does for them itself: movement, faces, and 14,000 corners brought to their places.
void Pose(benchmark::State& state) {
    struct Person {
        std::shared_ptr<Figure> figure;
        FigureMotion motion;
    };
    std::vector<Person> people;
    for (const char* who : {"koharu", "noa", "shizuku"}) {
        if (int(people.size()) == state.range(0)) break;
        const std::string head = Join("models/", who), dress = head + "_school.glb";
        const ModelPtr model = Model::Read(std::vector{ReadAsset(head + ".glb").value(), ReadAsset(dress).value()});
        people.push_back({std::make_shared<Figure>(model), FigureMotion(model)});
        people.back().motion.SetAdded("breath");
        people.back().motion.Play("talk");
    }
    int frame = 0;
    MeasureFrames(state, 0.1 * double(state.range(0)), [&] {
        ++frame;
        for (auto& [figure, motion] : people) {
            for (size_t shape = 0; shape < figure->GetModel().shapes.size(); ++shape)
                figure->SetShape(shape, frame % 9 == int(shape % 9) ? 0.5f : 0);
            motion.Advance(1 / 30.f);
            motion.Pose(*figure);
            figure->Settle(1 / 30.f);
            figure->Skin();
        }
    });
}
BENCHMARK(Pose)->Name("one speaking model: our part of the main thread")->Arg(1);
BENCHMARK(Pose)->Name("three of them")->Arg(3);

// The whole picture without a graphics card, in a window of 720 x 1280.
void Picture(benchmark::State& state) {
    Screen screen{{.width = 720, .height = 1280, .headless = true}};
    World world;
    Ui ui{world};
    std::string people;
    constexpr std::array who{"koharu", "noa", "shizuku"};
    for (size_t i = 0; i < size_t(state.range(0)); ++i)
        people += Join("<Artist model='", who[i], "' dress='school' sharpness='1' at='bottom' pos='",
                       int(i) * 300 - 300, " 0' size='1000 1380'/>");
    BuildObject("<Canvas><Picture sprite='pictures/background/live' fit='Cover'/>" + people + "</Canvas>",
                world.CreateScene("Bench"));
    const auto target = std::make_shared<RenderTexture>(720, 1280), dot = std::make_shared<RenderTexture>(1, 1);
    world.FindFirst<Canvas>()->SetTarget(target);
    const auto next = [&] {
        screen.Update();
        world.Step(1 / 30.f);
        Blit(target, {.target = dot});
        dot->Read();  // waits until all is drawn
        screen.Present();
    };
    const std::vector<game::Artist*> all = world.FindAll<game::Artist>();
    world.StepUntil([&] {
        Workers::Finish();
        return std::ranges::all_of(all, &game::Artist::IsShown);
    });
    for (game::Artist* one : all) one->Play("talk"), one->Speak([] { return SoundLevel{0.2f, 900}; });
    for (int i = 0; i < 20; ++i) next();
    MeasureDrawing(state, state.range(0) == 1 ? 13 : 21, state.range(0) == 1 ? 55 : 90, next);
}
BENCHMARK(Picture)->Name("one speaking model, 720 x 1280, drawn in software")->Arg(1)->Iterations(100);
BENCHMARK(Picture)->Name("three of them, drawn in software")->Arg(3)->Iterations(100);

}  // namespace
