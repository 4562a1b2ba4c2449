// What a profile counts, and how titles change their places.
#include "game/master/DownloadedMaster.h"
#include "game/menu/profile/ProfileModel.h"
#include "game/menu/profile/ProfileRankingModel.h"
#include "game/menu/profile/TitleListModel.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

TEST(TitleListModel, ATitleThatIsWornElsewhereChangesPlaces) {
    using Titles = std::array<std::string, 3>;  // empty: none
    const struct {
        Titles before;
        int slot;
        const char* title;
        Titles after;
    } cases[] = {{{"a", "b", "c"}, 2, "c", {"a", "c", "b"}}, {{"a", "", "c"}, 2, "c", {"a", "c", ""}},
                 {{"a", "b", "c"}, 1, "d", {"d", "b", "c"}}, {{"a", "b", "c"}, 3, "", {"a", "b", ""}},
                 {{"a", "", ""}, 1, "", {"", "", ""}},       {{"a", "b", "c"}, 1, "a", {"a", "b", "c"}}};
    for (const auto& each : cases) {
        const auto orNone = [](const std::string& id) { return id.empty() ? std::nullopt : std::optional(id); };
        ProfileParam profile;
        profile.titleId1 = orNone(each.before[0]);
        profile.titleId2 = orNone(each.before[1]);
        profile.titleId3 = orNone(each.before[2]);
        TitleListModel::PutOn(profile, each.slot, each.title);
        EXPECT_EQ(profile.titleId1, orNone(each.after[0])) << each.slot << each.title;
        EXPECT_EQ(profile.titleId2, orNone(each.after[1])) << each.slot << each.title;
        EXPECT_EQ(profile.titleId3, orNone(each.after[2])) << each.slot << each.title;
    }
}

TEST_F(AppTest, SomeTitlesAreASecretUntilTheyAreEarned) {
    Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({"titles": [
      {"id": "late", "category": "achievement", "sort": 9}, {"id": "first", "category": "", "sort": 1},
      {"id": "mine", "category": "character", "sort": 2}, {"id": "secret", "category": "character", "sort": 3, "hide_lock": 1},
      {"id": "won", "category": "event"}, {"id": "lost", "category": "event"}, {"id": "odd", "category": "Event"},
      {"id": "retired", "category": null}]})",
                                                                          "test")));
    for (const char* id : {"mine", "won"}) {
        Title title;
        title.titleId = id;
        Get<TitleApiService>().Titles.push_back(std::make_shared<const Title>(title));
    }
    const auto show = [this](bool ofEvents, bool ownedOnly) {
        std::vector<std::string> ids;
        for (const auto& cell : Get<TitleListModel>().BuildCells(ofEvents, ownedOnly))
            ids.push_back(cell.titleId + (cell.isLocked ? " locked" : ""));
        return ids;
    };
    EXPECT_THAT(show(false, false), ElementsAre("", "first locked", "mine", "late locked"));
    EXPECT_THAT(show(false, true), ElementsAre("", "mine"));
    EXPECT_THAT(show(true, false), ElementsAre("", "won"));
}

TEST_F(AppTest, LivesAreCountedByDifficulty) {
    Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({"musicLevels": [
      {"id": "a1", "level": "level_1"}, {"id": "b1", "level": "level_1"}, {"id": "a4", "level": "level_4"},
      {"id": "a5", "level": "level_5"}]})",
                                                                          "test")));
    for (const auto& [id, cleared, combos] :
         {std::tuple("a1", 3, 1), {"b1", 4, 0}, {"a4", 5, 2}, {"a5", 9, 9}, {"gone", 9, 9}}) {
        Music record;
        record.musicLevelId = id, record.clearedCount = cleared, record.fullComboCount = combos;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::music, std::make_shared<const Music>(record));
    }
    EXPECT_THAT(Get<ProfileModel>().CountLives(),
                ElementsAre(LiveCounts{7, 1}, LiveCounts{0, 0}, LiveCounts{0, 0}, LiveCounts{5, 2}));
}

TEST_F(AppTest, PlacesTooFarBackHaveNoNumber) {
    Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({
      "constants": [{"id": "MAX_RANKING", "value": "100"}], "events": [{"id": "now"}]})",
                                                                          "test")));
    Get<EventRankingApiService>().MyRanks = {{1, "now", 100}, {1, "now", 101}, {1, "forgotten", 1}, {1, "now", 0}};
    std::vector<int> places;
    for (const auto& row : Get<ProfileRankingModel>().BuildRows()) places.push_back(row.place);
    EXPECT_THAT(places, ElementsAre(100, 0, 0));
}
