#include <ctime>

#include "bench/Table.h"
#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/render/Pictures.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Ui.h"

using namespace engine;

namespace {

double MainThreadMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

struct Cards : ListSource {
    static constexpr int InRow = 5;
    int GetNumberOfCells(ListView&) override { return 2000 / InRow; }
    float GetCellViewSize(ListView&, int) override { return 208; }
    ListCell* GetCellView(ListView& list, int row, int) override {
        ListCell& cell = list.TakeCell(*pattern);
        for (int i = 0; Picture * card : cell.GetObject().GetInChildren<Picture>(true))
            card->SetAddress(Join("bench-cards/", row * InRow + i++));
        return &cell;
    }
    ListCell* pattern = nullptr;
};

// Each card has a picture of its own, seen for the first time.
void FlingCards(benchmark::State& state) {
    const std::string icon = ReadAsset("pictures/character/c001_icon.png").value();
    SetAssetReader([&](std::string_view path) -> std::optional<std::string> {
        if (path.starts_with("bench-cards/") && path.ends_with(".png")) return icon;
        return {};
    });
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
        ui.Draw();
        screen.Present();
    };
    for (int i = 0; i < 10; ++i) next();  // shaders are made
    double worst = 0;
    for (auto _ : state) {
        const double start = MainThreadMs();
        next();
        worst = std::max(worst, MainThreadMs() - start);
    }
    Pictures::Finish();
    SetAssetReader(nullptr);
    state.counters["ms"] = worst;
    SetLimit(state, "ms", 4);
}
BENCHMARK(FlingCards)->Name("list of 2,000 cards, flung: its dearest frame")->Iterations(300);

}  // namespace
