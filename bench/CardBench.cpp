#include "bench/Table.h"
#include "engine/audio/Audio.h"
#include "engine/core/World.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/ui/Ui.h"
#include "game/app/Installer.h"
#include "game/master/DownloadedMaster.h"
#include "game/menu/cards/CardGrowthMarks.h"
#include "game/menu/cards/CardLibrary.h"
#include "game/menu/parts/CardListModel.h"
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
        Get<MasterSubSystem>().SetDownloadedMaster("1", ReadJson<DownloadedMaster>(WriteJson(master)));
    }
    template <class Service>
    Service& Get() {
        return _world.services.Get<Service>();
    }

  private:
    World _world;
    Ui _ui{_world};
};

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
