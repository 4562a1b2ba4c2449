#include "bench/CardPicture.h"
#include "bench/Table.h"
#include "engine/core/Log.h"
#include "engine/render/Pictures.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"

using namespace engine;

namespace {

struct Cards : ListSource {
    static constexpr int InRow = 5;
    int GetNumberOfCells(ListView&) override { return 2000 / InRow; }
    float GetCellViewSize(ListView&, int) override { return 208; }
    ListCell* GetCellView(ListView& list, int row, int) override {
        ListCell& cell = list.TakeCell(*pattern);
        for (int i = 0; Picture * card : cell.GetObject().GetInChildren<Picture>(true))
            card->SetAddress(CardPictureNumber(row * InRow + i++));
        return &cell;
    }
    ListCell* pattern = nullptr;
};

// Who comes to this list has seen other screens: the game has had as much memory before.
void UseMemory() {
    constexpr size_t pieces = 16, bytes = 16 << 20;
    std::vector<std::string> all;
    for (size_t i = 0; i < pieces; ++i) all.emplace_back(bytes, 'x');
}

// Each card has a picture of its own, seen for the first time.
void FlingCards(benchmark::State& state) {
    UseMemory();
    Screen screen{{.headless = true}};
    World world;
    Ui ui{world};
    std::string cards;
    for (int i = 0; i < Cards::InRow; ++i)
        cards += "<Panel size='200 200'><Picture/><Badge text='NEW' at='top right'/></Panel>";
    BuildObject(
        "<Screen><List><ListCell template='true' height='208'><Row>" + cards + "</Row></ListCell></List></Screen>",
        world.CreateScene("Bench"));
    Cards source;
    ListView& list = *world.FindFirst<ListView>();
    source.pattern = world.FindFirst<ListView>()->GetObject().GetInChildren<ListCell>(true)[0];
    // Headless, only what isn't the window is drawn.
    world.FindFirst<Canvas>()->SetTarget(std::make_shared<RenderTexture>(270, 480));
    list.SetSource(&source);
    list.Reload();

    float position = 0;
    const auto next = [&] {
        list.SetScrollPosition(position += 100);
        screen.Update();
        world.Step(1 / 60.f);
        screen.Present();
    };
    for (int i = 0; i < 40; ++i) next(), Pictures::Finish();  // shaders are made, also for cards on several textures
    double worst = 0;
    for (auto _ : state) {
        const double start = ProcessorMs(CLOCK_THREAD_CPUTIME_ID);
        next();
        worst = std::max(worst, ProcessorMs(CLOCK_THREAD_CPUTIME_ID) - start);
    }
    Pictures::Finish();
    state.counters["ms"] = worst;
    SetLimit(state, "ms", 4);
}
BENCHMARK(FlingCards)->Name("list of 2,000 cards, flung: its dearest frame")->Iterations(300);

// Without a graphics card. Another engine for small games needs 25 to 31 ms for the same.
void ChangingBoxes(benchmark::State& state) {
    Screen screen{{.headless = true}};
    World world;
    Ui ui{world};
    std::string boxes;
    for (int i = 0; i < 300; ++i)
        boxes += "<Panel at='bottom left' size='64 80' radius='16'><Text text='' size='24'/></Panel>";
    Scene& scene = world.CreateScene("Bench");
    BuildObject("<Canvas>" + boxes + "</Canvas>", scene);
    const auto target = std::make_shared<RenderTexture>(1080, 1920);
    world.FindFirst<Canvas>()->SetTarget(target);
    const std::vector<Panel*> panels = scene.Roots()[0]->GetInChildren<Panel>();
    const std::vector<Text*> texts = scene.Roots()[0]->GetInChildren<Text>();

    int frame = 0;
    const auto next = [&] {
        ++frame;
        for (int i = 0; i < 300; ++i) {
            panels[i]->SetColor({float(i % 10) / 10, float(frame % 60) / 60, 0.6f, 1});
            panels[i]->GetObject().transform.SetAnchoredPosition(
                {i % 15 * 71 + (frame + i) % 7, i / 15 * 95 + (frame + i) % 5});
            texts[i]->SetText(std::to_string(frame + i));
        }
        screen.Update();
        world.Step(1 / 60.f);
        screen.Present();
    };
    for (int i = 0; i < 50; ++i) next();
    target->Read();
    const double start = ProcessorMs(CLOCK_PROCESS_CPUTIME_ID);
    for (auto _ : state) next();
    target->Read();  // all is drawn
    state.counters["ms"] = (ProcessorMs(CLOCK_PROCESS_CPUTIME_ID) - start) / double(state.iterations());
    SetLimit(state, "ms", 21);
}
BENCHMARK(ChangingBoxes)->Name("300 boxes with texts, all changing, drawn in software")->Iterations(300);

}  // namespace
