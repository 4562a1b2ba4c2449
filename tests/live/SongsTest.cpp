#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/live/MusicSelectService.h"
#include "game/menu/parts/ChosenSong.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

class SongsTest : public AppTest {
  protected:
    MusicSelectService& _songs = Get<MusicSelectService>();

    SongsTest() {
        Get<TextTable>().Load();
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(R"({
          "constants": [{"id": "ITEM_ID_GOLD", "value": "GOLD"}, {"id": "ITEM_ID_LIVE_TICKET", "value": "TICKET"},
            {"id": "LIVE_TICKET_DAILY_RECOVERY_MAX", "value": "10"}],
          "music": [{"id": "over", "close_at": "2001-01-01T00:00:00Z"},
            {"id": "later", "open_at": "2999-01-01T00:00:00Z"},
            {"id": "old", "sort": 2, "new_at": "2001-01-01T00:00:00Z"},
            {"id": "undated", "sort": 3, "open_at": "soon", "close_at": "?", "new_at": "now"},
            {"id": "fresh", "sort": 1, "new_at": "2999-01-01T00:00:00Z"}],
          "musicLevels": [{"id": "old1", "music_id": "old", "level": "level_1", "music_level": 4},
            {"id": "old2", "music_id": "old", "level": "level_2", "music_level": 9, "max_combo": 200},
            {"id": "old3", "music_id": "old", "level": "level_3", "locked": true, "unlock_score": 1000},
            {"id": "old4", "music_id": "old", "level": "level_4", "locked": true, "unlock_score": 2000}],
          "events": [{"id": "season", "name": "Season", "type": "scoreChallenge",
              "open_at": "2001-01-01T00:00:00Z", "close_at": "2999-01-01T00:00:00Z"},
            {"id": "past", "name": "Past", "type": "totalScoreRanking",
              "open_at": "2001-01-01T00:00:00Z", "close_at": "2002-01-01T00:00:00Z"}],
          "scoreChallengeMusic": [{"id": "1", "event_id": "season", "music_id": "old"}],
          "totalScoreRankingMusic": [{"id": "1", "event_id": "past", "music_id": "fresh"}]})",
                                                                              "test")));
    }
    void Clear(const char* levelId, int score) {
        auto record = std::make_shared<Music>();
        record->musicLevelId = levelId;
        record->clearedCount = 1;
        record->highScore = score;
        record->maxCombo = 150;
        record->bestRank = "B";
        Get<PlayerDataService>().PutRecord(&PlayerResponse::music, RecordPtr<Music>(record));
    }
};

}  // namespace

TEST_F(SongsTest, OpenSongsComeInTheirOrderWithWhatIsOn) {
    std::vector<std::string> shown;
    for (const MusicCellData& song : _songs.BuildMusicCells(GameLevel::Level_1))
        shown.push_back(song.musicId + (song.isNew ? " new" : "") + " " + song.eventName);
    EXPECT_THAT(shown, ElementsAre("fresh new ", "old Season", "undated "));
}

TEST_F(SongsTest, AnEventsPeriodFollowsThePlayersClock) {
    setenv("TZ", "JST-9", 1);
    tzset();
    EXPECT_EQ(_songs.BuildSingleMusicCell("old", GameLevel::Level_1).eventPeriod,
              "2001/01/01 09:00 to 2999/01/01 09:00");
    unsetenv("TZ");
    tzset();
}

TEST_F(SongsTest, ARowShowsTheRecordOfItsLevel) {
    Clear("old2", 900);
    MusicCellData song = _songs.BuildSingleMusicCell("old", GameLevel::Level_2);
    EXPECT_EQ(std::tie(song.level, song.highScore, song.maxCombo, song.rank), std::tuple(9, 900, 150, "B"));
    _songs.UpdateMusicCell(song, GameLevel::Level_1);
    EXPECT_EQ(std::tie(song.level, song.highScore, song.maxCombo, song.rank), std::tuple(4, 0, 0, ""));
}

TEST_F(SongsTest, TheHardestOpenLevelIsChosen) {
    using enum GameLevel;
    const auto open = [this](GameLevel wanted) { return _songs.GetOpenLevel("old", wanted); };
    EXPECT_EQ(open(Level_4), Level_2);
    EXPECT_EQ(_songs.GetLockText("old", Level_3), "1,000 points at Normal");
    Clear("old2", 999);
    EXPECT_EQ(open(Level_4), Level_2);
    Clear("old2", 1000);
    EXPECT_EQ(open(Level_4), Level_3);
    EXPECT_EQ(_songs.GetLockText("old", Level_3), "");
    EXPECT_EQ(open(Level_1), Level_1);
}

TEST_F(SongsTest, TheLastChoiceOutlivesTheGame) {
    Shared<ChosenSong>().id = "old";
    Shared<ChosenSong>().level = GameLevel::Level_3;
    Shared<ChosenEventSong>().id = "fresh";
    Shared<ChosenEventSong>().level = GameLevel::Level_2;
    _songs.SaveSelection();
    Get<SharedValues>().Reset();
    PlayerPrefsKeys::Open();
    Shared<ChosenEventSong>().id = "old";  // by another screen of this run
    _songs.LoadSelection();
    EXPECT_EQ(Shared<ChosenSong>().id, "old");
    EXPECT_EQ(Shared<ChosenSong>().level, GameLevel::Level_3);
    EXPECT_EQ(Shared<ChosenEventSong>().id, "old");
    EXPECT_EQ(Shared<ChosenEventSong>().level, GameLevel::Level_2);
}
