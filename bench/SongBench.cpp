#include "bench/Table.h"
#include "engine/audio/Audio.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"
#include "game/Installer.h"
#include "game/master/DownloadedMaster.h"
#include "game/menu/live/MusicCellView.h"

using namespace game;

namespace {

constexpr int count = 5000;

struct SongBenchView : Component {
    EnhScrollerController<MusicCellView> _songs;
    FIELDS(SongBenchView, (), _songs)
};

// A world with very many songs, and a player who has played them all.
void AddSongs(World& world) {
    world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
    Installer::InstallAll(world.services);
    Json master = ReadJson<Json>(ReadFile(BUILD_DIR "/content/master/master.json").value());
    const Json song = master["music"].Items().front();
    const Json level = master["musicLevels"].Items().front();
    for (int i = 0; i < count; ++i) {
        const std::string id = "made_up_" + std::to_string(i);
        Json copy = song;
        copy["id"] = id;
        copy["sort"] = i;
        master["music"].Add(copy);
        for (int step = 1; step <= 4; ++step) {
            Json row = level;
            row["id"] = id + "_" + std::to_string(step);
            row["music_id"] = id;
            row["level"] = "level_" + std::to_string(step);
            master["musicLevels"].Add(row);
        }
        auto record = std::make_shared<Music>();
        record->musicLevelId = id + "_2";
        record->clearedCount = 1, record->highScore = 100 * i, record->maxCombo = 90, record->bestRank = "A";
        world.services.Get<PlayerDataService>().PutRecord(&PlayerResponse::music, RecordPtr<Music>(record));
    }
    world.services.Get<MasterSubSystem>().SetDownloadedMaster("1", ReadJson<DownloadedMaster>(WriteJson(master)));
}

void ScrollSongs(benchmark::State& state) {
    Screen screen{{.headless = true}};
    World world;
    Ui ui{world};
    AddSongs(world);
    BuildObject(
        "<Screen add='SongBenchView'><List field='_songs' spacing='0'><SongRow template='true'/></List></Screen>",
        world.CreateScene("Songs"));
    world.FindFirst<Canvas>()->SetTarget(std::make_shared<RenderTexture>(270, 480));
    auto& list = world.FindFirst<SongBenchView>()->_songs;
    list.SetCellData(world.services.Get<MusicSelectService>().BuildMusicCells(GameLevel::Level_2));
    float position = 0;
    const auto next = [&] {
        list->SetScrollPosition(position += 100);
        screen.Update();
        world.Step(1 / 60.f);
        screen.Present();
    };
    for (int i = 0; i < 30; ++i) next();
    for (auto _ : state) next();
    SetLimit(state, "ms", 3);
}
BENCHMARK(ScrollSongs)->Name("list of 5,000 songs, flung: a frame")->Iterations(1000);

}  // namespace
