// Stories, other players, draws, shops, the player's own pages, and what opens above any page.
#include "game/app/ExternalLinkHelper.h"
#include "game/app/ShownNews.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/exchange/ExchangeConfirmModel.h"
#include "game/menu/gacha/ChosenDraw.h"
#include "game/menu/options/HomeCardSelectModel.h"
#include "game/menu/parts/ChosenEvent.h"
#include "game/menu/parts/ChosenPlayer.h"
#include "game/menu/parts/ChosenStory.h"
#include "game/menu/parts/RewardDetails.h"
#include "game/menu/parts/SelectedArtist.h"
#include "game/menu/profile/TitleListModel.h"
#include "game/menu/stories/StoryLaunch.h"
#include "game/player/FriendApiService.h"
#include "game/player/HomeApiService.h"
#include "game/player/LoginBonusApiService.h"
#include "main/screens/ScreenOpener.h"

namespace game {

namespace {

void ReadStory(SharedValues& shared) {
    shared.Of<ChosenStory>().id = "story_01";
    shared.Of<StoryLaunch>().storyId = "story_01_01";
}

Task<> LookAtPlayer(Container& services) {
    constexpr uint64_t player = 90000002;
    services.Get<SharedValues>().Of<ChosenPlayer>().id = std::to_string(player);
    co_await services.Get<FriendApiService>().GetFriendProfileAsync(player, false);
}

Task<> ChooseWayToDraw(Container& services, std::string way) {
    SharedValues& shared = services.Get<SharedValues>();
    shared.Of<ChosenDraw>().way = services.Get<MasterSubSystem>().gachaDetails.GetById(way);
    shared.Of<ChosenDraw>().gachaId = shared.Of<ChosenDraw>().way->gacha_id;
    return {};
}

Task<> Receive(Container& services, std::vector<GainedObject> objects) {
    services.Get<PlayerDataService>().SetGainedObjects(std::move(objects));
    return {};
}

const GainedObject gold{"item", "ITEM_GOLD", 15000}, orbs{"freeOrb", "", 300}, card{"card", "card_036", 1},
    pieces{"piece", "card_048", 20}, title{"title", "title_c004", 1};

// Ten cards, of which the player had three already.
Task<> Draw(Container& services) {
    std::vector<GainedObject> cards;
    for (const char* id : {"card_041", "card_003", "card_044", "card_022", "card_037", "card_010", "card_001",
                           "card_029", "card_005", "card_040"})
        cards.push_back({"card", id, 1});
    for (const size_t known : {1, 6, 8}) cards[known] = {"piece", cards[known].id, 5};
    services.Get<PlayerDataService>().SetGainedObjects(std::move(cards));
    return ChooseWayToDraw(services, "GACHA_001_D2");
}

// Home then shows itself, without the news of the day in front of it.
Task<> ReadNews(Container& services) {
    HomeApiService& home = services.Get<HomeApiService>();
    SharedValues& shared = services.Get<SharedValues>();
    co_await home.GetHomeAsync();
    for (const auto& news : home.Announcements) shared.Of<ShownNews>().ids.push_back(news->id);
}

const ScreenSetup setups[] = {
    {"M00_02", {.login = false}},
    {"M02_01", {.prepare = ReadNews}},
    {"M04_01", {.set = [](SharedValues& shared) { shared.Of<ChosenStory>().id = "story_01"; }}},
    {"M90_01", {.set = ReadStory}},
    {"M91_01", {.login = false}},
    {"M93_01", {.login = false}},
    {"G90_01", {.login = false}},
    {"M05_02", {.above = "M05_01"}},
    {"M06_03", {.above = "M06_01"}},
    {"M06_04", {.above = "M06_01", .prepare = LookAtPlayer}},
    {"M06_05", {.above = "M06_01", .prepare = LookAtPlayer}},
    {"M06_13", {.above = "M06_01", .prepare = LookAtPlayer}},
    {"M09_03", {.above = "M02_01", .set = [](SharedValues& shared) { shared.Of<ShownNews>().ids.clear(); }}},
    {"M12_06", {.above = "M12_01", .set = [](SharedValues& shared) { shared.Of<ChosenDraw>().gachaId = "GACHA_001"; }}},
    {"M12_07", {.above = "M12_01", .set = [](SharedValues& shared) { shared.Of<ChosenDraw>().gachaId = "GACHA_001"; }}},
    {"M12_09", {.prepare = Draw}},
    {"M12_10", {.prepare = Draw}},
    {"M12_11", {.above = "M12_01", .prepare = [](Container& all) { return ChooseWayToDraw(all, "GACHA_001_D2"); }}},
    {"M12_12", {.above = "M12_01", .prepare = [](Container& all) { return ChooseWayToDraw(all, "GACHA_002_D3"); }}},
    {"M12_16", {.prepare = Draw}},
    {"M13_01", {.above = "M02_01"}},
    {"M13_02",
     {.above = "M13_01",
      .set =
          [](SharedValues& shared) {
              shared.Of<ChosenProduct>() = {"EXCHANGE_PIECE_SR_0002", 0};
          }}},
    {"M13_03", {.above = "M02_01"}},
    {"M13_04", {.above = "M02_01"}},
    {"M14_02",
     {.above = "M14_01",
      .set =
          [](SharedValues& shared) {
              shared.Of<ChosenReward>() = {"ITEM_WEEK_TICKET", "item"};
          }}},
    {"M15_02", {.above = "M15_01", .set = [](SharedValues& shared) { shared.Of<TitlePlaceChoice>().number = 1; }}},
    {"M15_05",
     {.above = "M15_01", .set = [](SharedValues& shared) { shared.Of<ChosenReward>().id = "title_tireless"; }}},
    {"M16_01", {.above = "M02_01"}},
    {"M17_01", {.above = "M01_01"}},
    {"M17_03", {.above = "M01_01"}},
    {"M17_08", {.above = "M01_01"}},
    {"M17_10", {.set = [](SharedValues& shared) { shared.Of<ChosenArtist>().id = "c004"; }}},
    {"M19_02",
     {.prepare = [](Container& all) -> Task<> { co_await all.Get<LoginBonusApiService>().GetLoginBonusesAsync(); }}},
    {"M20_06", {.above = "M20_01", .set = [](SharedValues& shared) { shared.Of<HomeCardSlot>().index = 1; }}},
    {"M21_01", {.above = "M02_01"}},
    {"M21_03", {.above = "M02_01"}},
    {"M50_07", {.above = "M50_12"}},
    {"M50_08", {.above = "M50_03"}},
    {"M50_11", {.above = "M50_04"}},
    {"M50_12",
     {.above = "M50_03", .set = [](SharedValues& shared) { shared.Of<ChosenEvent>().id = "EVENT_FESTIVAL"; }}},
    {"M60_03", {.above = "M10_02", .prepare = [](Container& all) { return Receive(all, {card}); }}},
    {"M60_04",
     {.above = "M10_02",
      .prepare =
          [](Container& all) {
              return Receive(all, {card, gold, orbs, pieces, title});
          }}},
    {"M60_05", {.above = "M02_01", .set = [](SharedValues& shared) { shared.Of<OpenGuide>().key = "T50_03_01"; }}},
    {"M60_06", {.set = [](SharedValues& shared) { shared.Of<OpenGuide>().key = "TG03_08_01"; }}},
    {"M61_01", {.above = "M02_01"}},
    {"M61_02", {.above = "M15_01"}},
    {"M66_01", {.prepare = [](Container& services) -> Task<> {
         services.Get<SharedValues>().Of<OpenPage>().address =
             services.Get<SessionService>().EnvResponse->webviewUrl + "rules.html";
         return {};
     }}}};

}  // namespace

}  // namespace game
