#include "bench/Table.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Ui.h"

using namespace engine;

namespace {

// The whole frame of the game but for the graphics card's work.
struct Frames {
    Screen screen{{.headless = true}};
    World world;
    Ui ui{world};
    Scene& scene = world.CreateScene("Bench");

    void Next() {
        screen.Update();
        world.Step(1 / 60.f);
        screen.Present();
    }
};

void MenuAtRest(benchmark::State& state) {
    Frames frames;
    std::string rows;
    for (int i = 0; i < 60; ++i)
        rows +=
            "<Row height='120' spacing='gap' stretch='false'><Text text='Volume' grow='1'/><Switch/><Badge text='NEW'/>"
            "<IconButton icon='settings'/><PrimaryButton text='Start' width='300' height='104'/></Row>";
    BuildObject("<Screen><ScrollView>" + rows + "</ScrollView></Screen>", frames.scene);
    MeasureFrames(state, 0.02, [&] { frames.Next(); });
}
BENCHMARK(MenuAtRest)->Name("menu of 300 widgets at rest");

void LineAppears(benchmark::State& state) {
    Frames frames;
    Text& text = *BuildObject("<Screen><Text at='center' size='900 400'/></Screen>", frames.scene).GetInChildren<Text>()[0];
    text.SetMarkup("The last tram is called <ruby=Night Line 7>Nana</ruby>. It <em=・>never</em> waits for anybody, and you "
                   "know it.<sprite name=\"pictures/card/card_003_icon\"> Sit down, all of you.");
    const auto characters = float(text.Layout().Characters().size());
    float visible = 0;
    MeasureFrames(state, 0.1, [&] {
        text.SetVisible(visible = visible < characters ? visible + 0.4f : 0);
        frames.Next();
    });
}
BENCHMARK(LineAppears)->Name("a line that appears letter by letter");

struct Rows : ListSource {
    int GetNumberOfCells(ListView&) override { return 100'000; }
    float GetCellViewSize(ListView&, int row) override { return row % 3 ? 128 : 200; }
    ListCell* GetCellView(ListView& list, int row, int) override {
        ListCell& cell = list.TakeCell(*pattern);
        cell.GetObject().GetInChildren<Text>(true)[0]->SetText(std::to_string(row));
        return &cell;
    }
    ListCell* pattern = nullptr;
};

struct LongList : Frames {
    ListView* list;
    Rows rows;
    LongList() {
        BuildObject(
            "<Screen><List><ListCell template='true' height='128'><Panel radius='24'/>"
            "<Text text='' style='label'/><PrimaryButton text='Play' at='right' size='300 "
            "104'/></ListCell></List></Screen>",
            scene);
        list = world.FindFirst<ListView>();
        rows.pattern = scene.Roots()[0]->GetInChildren<ListCell>(true)[0];
        list->SetSource(&rows);
        list->Reload();
        Next();
    }
};

void ReloadList(benchmark::State& state) {
    LongList frames;
    for (auto _ : state) frames.list->Reload(0.5f);
    SetLimit(state, "ms", 3);
}
BENCHMARK(ReloadList)->Name("list of 100,000 rows: reload");

void ScrollList(benchmark::State& state) {
    LongList frames;
    float position = 0;
    for (auto _ : state) {
        frames.list->SetScrollPosition(position += 60);
        frames.Next();
    }
    SetLimit(state, "ms", 0.05);
}
BENCHMARK(ScrollList)->Name("list of 100,000 rows: a frame of scrolling");

}  // namespace
