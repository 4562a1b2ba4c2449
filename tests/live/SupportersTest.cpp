// Who lends a card, and what it brings to the song.
#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/live/SupporterSelectModel.h"
#include "tests/app/AppTest.h"

using namespace game;

// A song may belong to both kinds of events, and each bonus is its own.
TEST_F(AppTest, ASupportersBonusesAreThoseOfTheChosenSong) {
    Get<TextTable>().Load();
    Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"json({
      "cards": [{"id": "a", "character_id": "x", "unit_id": "u1", "type": "cool"},
        {"id": "b", "character_id": "y", "unit_id": "u2", "type": "joy"}],
      "events": [
        {"id": "ranking", "type": "totalScoreRanking", "open_at": "2001-01-01T00:00:00Z", "close_at": "2999-01-01T00:00:00Z"},
        {"id": "challenge", "type": "scoreChallenge", "open_at": "2001-01-01T00:00:00Z", "close_at": "2999-01-01T00:00:00Z"}],
      "totalScoreRankingMusic": [{"id": "1", "event_id": "ranking", "music_id": "walk"},
        {"id": "2", "event_id": "ranking", "music_id": "jump"}],
      "totalScoreRankingPointBonuses": [{"id": "1", "event_id": "ranking", "type": "cardType", "content": "cool", "bonus_rate": 125}],
      "scoreChallengeMusic": [{"id": "1", "event_id": "challenge", "music_id": "sing", "bonus_id": "few", "bonus_rate": 40},
        {"id": "2", "event_id": "challenge", "music_id": "jump", "bonus_id": "many", "bonus_rate": 70}],
      "scoreChallengeMusicBonuses": [{"group_id": "few", "unit_id": "u1"}, {"group_id": "many", "unit_id": "u1"},
        {"group_id": "many", "unit_id": "u2"}]
    })json",
                                                                          "test")));
    Supporter first, second;
    first.id = 1, first.supportCardId = "a";
    second.id = 2, second.supportCardId = "b", second.supportCardLevel = 9;
    Get<SupporterApiService>().Supporters = {std::make_shared<const Supporter>(first),
                                             std::make_shared<const Supporter>(second)};
    const SupporterSelectModel& model = Get<SupporterSelectModel>();
    const CardSortState byLevel(CardSortKey::Level);  // the second one comes first

    const struct {
        const char* song;
        double eventOfA, songOfA, eventOfB, songOfB;
    } cases[] = {{"walk", 12.5, 0, 0, 0}, {"sing", 0, 4, 0, 0}, {"jump", 12.5, 7, 0, 7}, {"rest", 0, 0, 0, 0}};
    for (const auto& each : cases) {
        SCOPED_TRACE(each.song);
        Get<LiveSessionRecord>().musicId = each.song;
        const std::vector<SupporterCellData> rows = model.BuildRows(byLevel);
        ASSERT_EQ(rows.size(), 2u);
        EXPECT_EQ(rows[1].eventPointBonus, each.eventOfA);
        EXPECT_EQ(rows[1].songBonus, each.songOfA);
        EXPECT_EQ(rows[0].eventPointBonus, each.eventOfB);
        EXPECT_EQ(rows[0].songBonus, each.songOfB);
    }
}
