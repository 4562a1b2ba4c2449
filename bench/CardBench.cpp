#include "bench/CardPicture.h"
#include "bench/Table.h"
#include "engine/audio/Audio.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/render/Pictures.h"
#include "engine/scene/SceneBuilder.h"
#include "engine/ui/Ui.h"
#include "game/Installer.h"
#include "game/app/M00_01View.h"
#include "game/master/DownloadedMaster.h"
#include "game/menu/cards/CardGrowthMarks.h"
#include "game/menu/cards/CardLibrary.h"
#include "game/menu/parts/CardListView.h"
#include "game/play/LiveSessionRecord.h"

using namespace game;

namespace {

constexpr int count = 2000;

std::string IdOf(int card) { return "card_" + std::to_string(10000 + card); }

// A player who has every card of a world with very many, each at a level of its own.
class Collection {
  public:
    Collection() {
        _world.services.BindInstance(std::make_shared<Audio>(Audio::Mode::Silent));
        _world.services.Bind<LiveSessionRecord>();
        Installer::InstallAll(_world.services);
        Json master = ReadJson<Json>(ReadFile(BUILD_DIR "/content/master/master.json").value());
        const Json model = master["cards"].Items().front();
        for (int i = 0; i < count; ++i) {
            Json card = model;
            card["id"] = IdOf(i);
            card["sort_order"] = i;
            master["cards"].Add(card);
            Card owned;
            owned.cardId = IdOf(i), owned.level = 1 + i * 7 % 20, owned.createdAt = std::to_string(i * 37 % count);
            Get<PlayerDataService>().PutRecord(&PlayerResponse::cards, std::make_shared<const Card>(owned));
        }
        Get<PlayerDataService>().SetPlayer(std::make_shared<const Player>());
        Get<MasterSubSystem>().SetDownloadedMaster("1", ReadJson<DownloadedMaster>(WriteJson(master)));
    }
    template <class Service>
    Service& Get() {
        return _world.services.Get<Service>();
    }

    World& GetWorld() { return _world; }

  private:
    World _world;
    Ui _ui{_world};
};

// The real screen, each card with a picture of its own, seen for the first time.
void ScrollOwnedCards(benchmark::State& state) {
    Screen screen{{.headless = true}};
    Collection collection;
    World& world = collection.GetWorld();
    world.buildScene = BuildScene;
    M00_01View::firstScreen = "M08_07";
    const Task<Ref<Scene>> root = world.LoadScene("M00_01");
    ScreenPresenter& screens = collection.Get<ScreenPresenter>();
    world.StepUntil([&] { return screens.IsCurrentScene("M08_07") && screens.CanInput(); });
    ListView& list = *world.FindFirst<ListView>();
    std::vector<AssetCardParam> pictures(count);
    for (int i = 0; i < count; ++i)
        pictures[size_t(i)].id = IdOf(i), pictures[size_t(i)].icon_s = CardPictureNumber(i);
    collection.Get<ClientMaster>().AssetCard.SetRows(pictures);
    list.GetInParent<Canvas>()->SetTarget(std::make_shared<RenderTexture>(270, 480));

    float position = 0;
    const auto next = [&] {
        list.SetScrollPosition(position += 100);
        screen.Update();
        world.Step(1 / 60.f);
        screen.Present();
    };
    for (int i = 0; i < 10; ++i) next(), Pictures::Finish();
    for (auto _ : state) next();
    Pictures::Finish();
    SetLimit(state, "ms", 3);
}
BENCHMARK(ScrollOwnedCards)->Name("screen of 2,000 owned cards, flung: one frame")->Iterations(300);

// What a tap on the direction, or a dialog that closes, makes the player wait for.
void OrderCards(benchmark::State& state) {
    Collection collection;
    CardSortState order(CardSortKey::TotalPower);
    order.GetFilterValues(CardFilterKind::Rarity) = {"SR"};
    for (auto _ : state) {
        auto cells = collection.Get<CardListModel>().BuildCells(order);
        collection.Get<CardGrowthMarks>().Mark(CardGrowth::Rank, order.sortKey, cells);
        benchmark::DoNotOptimize(cells);
    }
    SetLimit(state, "ms", 8);
}
BENCHMARK(OrderCards)->Name("2,000 owned cards filtered, ordered and marked");

void OrderLibrary(benchmark::State& state) {
    Collection collection;
    CardSortState order(CardSortKey::TotalPower, CardSortKeySecondary::TotalPower);
    for (auto _ : state) benchmark::DoNotOptimize(collection.Get<CardLibrary>().BuildCells(order));
    SetLimit(state, "ms", 8);
}
BENCHMARK(OrderLibrary)->Name("library of 2,000 cards in order");

}  // namespace
