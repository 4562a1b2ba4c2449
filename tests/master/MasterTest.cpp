#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "game/master/ColorTable.h"
#include "game/master/DownloadedMaster.h"
#include "game/master/MasterUtility.h"

using namespace game;

namespace {

constexpr const char* document = R"json({
  "cards": [
    {"id": "c1", "character_id": "a", "rarity": 1, "level_id": "curve", "name": "N_C1", "status_base_id": "base", "status_level_id": "gain", "unlock_voice_id": "v"},
    {"id": "c2", "character_id": "a", "rarity": 1, "status_base_id": "none", "status_level_id": "gain"}],
  "cardStatuses": [
    {"id": "base", "performance": 100, "stamina": 50, "technique": 20},
    {"id": "gain", "performance": 3, "stamina": 2, "technique": 1}],
  "cardRanks": [{"group_id": "r", "rarity": 1, "rank": 0, "max_level": 4}, {"group_id": "r", "rarity": 1, "rank": 3, "max_level": 50}],
  "cardLevels": [
    {"group_id": "curve", "level": 1, "exp": 0}, {"group_id": "curve", "level": 4, "exp": 100}, {"group_id": "curve", "level": 5, "exp": 200}],
  "cardTypes": [{"id": "x", "type": "cool", "image_no": 2}],
  "characterVoices": [{"id": "v", "character_id": "a", "card_id": "c1", "title": "VOICE"}],
  "characters": [{"id": "a", "name": "N_A", "status_base_id": "s0", "status_rank_id": "s1"}],
  "characterStatuses": [{"id": "s0", "total_bonus": 0.05}, {"id": "s1", "total_bonus": 0.01}],
  "constants": [
    {"id": "COMBO1_THRESHOLD", "value": "50"}, {"id": "COMBO2_THRESHOLD", "value": "70"}, {"id": "COMBO3_THRESHOLD", "value": "90"},
    {"id": "CHARACTER_TOTAL_BONUS_MAX", "value": "0.2"}, {"id": "DECK_COUNT", "value": "abc"},
    {"id": "CONVERT_PIECE_COUNT", "value": "{\"0\": 5, \"1\": 25}"}, {"id": "CONVERT_PIECE_TICKET_COUNT", "value": "[1]"}],
  "musicLevels": [
    {"id": "m-1", "music_id": "m", "level": "level_1", "max_combo": 333},
    {"id": "m-3", "music_id": "m", "level": "level_3", "max_combo": 500, "combo1_mission_id": "k1", "combo2_mission_id": null, "combo3_mission_id": "k3"}],
  "music": [{"id": "m"}, {"id": "late", "open_at": "2030-01-01T00:00:00Z"}, {"id": "odd", "open_at": "soon"}],
  "events": [{"id": "e", "open_at": "2026-05-01T10:00:00+09:00", "close_at": "2026-05-01T12:00:00+09:00"}, {"id": "endless", "open_at": "2020-01-01T00:00:00Z"}],
  "gachas": [{"id": "first", "type": "tutorial"}, {"id": "g"}],
  "stories": [{"id": "3", "scenario_id": "s", "no": 3}, {"id": "1", "scenario_id": "s", "no": 1}, {"id": "2", "scenario_id": "s", "no": 2}],
  "characterExpBoosts": [{"group_id": "x", "character_id": "a"}, {"group_id": "a", "character_id": "b"}],
  "gachaRarities": [{"group_id": "x", "gacha_id": "g", "rarity": 1, "gacha_reward_id": "stars"}],
  "rankingRewards": [{"id": "1", "group_id": "r", "rank_threshold": 100}, {"id": "2", "group_id": "r", "rank_threshold": 10},
    {"id": "3", "group_id": "other"}, {"id": "4", "group_id": "r", "rank_threshold": 1000}],
  "exchangeProducts": [{"exchange_product_id": "p", "step": 0, "need_count": 3}, {"exchange_product_id": "p", "step": 1, "need_count": 5}],
  "texts": [{"id": "N_C1", "ja": "Daybreak"}, {"id": "N_A", "ja": "Rin"}, {"id": "EMPTY", "ja": ""}, {"id": "NULL", "ja": null},
    {"id": "UI_TEXT_RWD_CARD_NAME", "ja": "{0} ({1})"}, {"id": "VOICE", "ja": "On {0}"}, {"id": "UI_TEXT_VOICE_DETAIL", "ja": "{0}: {1}"}, {"id": "COUNT", "ja": "{0} left"}, {"id": "UI_TEXT_OVERFLOW", "ja": "{0}+"},
    {"id": "UI_COLOR_POSITIVE", "ja": "<color=#0f0>{0}</color>"}],
  "unknown": [1, 2, 3]
})json";

}  // namespace

struct MasterTest : testing::Test {
    World world;
    MasterSubSystem master;
    ClientMaster client;
    TextTable texts;
    std::shared_ptr<MasterUtility> utility;
    DateTime::Span offset = GameUtility::serverTimeOffset;

    MasterTest() {
        world.services.BindInstance(master);
        world.services.BindInstance(client);
        world.services.BindInstance(texts);
        utility = world.services.Make<MasterUtility>();
        master.SetDownloadedMaster("1", std::move(*ReadMaster(document, "test")));
    }
    ~MasterTest() override { GameUtility::serverTimeOffset = offset; }
    static void SetNow(const char* moment) {
        GameUtility::serverTimeOffset = *DateTime::Parse(moment) - DateTime::Now();
    }
};

TEST_F(MasterTest, TextsComeFromTheServerThenTheGameThenTheKey) {
    EXPECT_EQ(utility->GetText("N_A"), "Rin");
    EXPECT_EQ(utility->GetText("EMPTY"), "");
    EXPECT_EQ(utility->GetText("NULL"), "NULL");
    EXPECT_EQ(utility->GetText("NOWHERE", TextArguments{1}), "NOWHERE");
    EXPECT_EQ(utility->GetText(""), "");
    EXPECT_EQ(utility->GetText("COUNT"), "{0} left");
    EXPECT_EQ(utility->GetText("COUNT", TextArguments{5}), "5 left");
    EXPECT_EQ(utility->GetText("COUNT", TextArguments{}), "{0} left");
    EXPECT_EQ(utility->FormatCount(1234567, 9999999), "1,234,567");
    EXPECT_EQ(utility->FormatCount(1000, 999), "999+");
    EXPECT_EQ(utility->FormatCountInt(-1, 999), "999+");
    EXPECT_EQ(utility->GetRewardName("card", "c1", false), "Daybreak (Rin)");
    EXPECT_EQ(utility->GetRewardName("card", "c9", false), "");
    EXPECT_EQ(utility->GetRewardDescription("characterVoice", "v"), "Rin: On Daybreak");
}

TEST_F(MasterTest, CardsGrowByTheirTables) {
    EXPECT_EQ(utility->GetCardStatus("c1", 0).performance, 100);
    EXPECT_EQ(utility->GetCardStatus("c1", 10).performance, 127);
    EXPECT_EQ(utility->GetCardStatus("c1", 10).technique, 29);
    EXPECT_EQ(utility->GetCardStatus("c2", 10).performance, 0);  // no base status
    EXPECT_EQ(master.cardLevels.GetLevel("curve", 199), 4);
    EXPECT_EQ(master.cardLevels.GetLevel("curve", 200), 5);
    EXPECT_EQ(utility->GetCardLevelForExp("curve", 200, 1, 0), 4);
    EXPECT_EQ(utility->GetCardMaxLevel(0, 0), 1);
    EXPECT_EQ(utility->GetCardMaxRank("c1"), 3);
    EXPECT_EQ(master.cards.GetByCharacterId("a", 1).size(), 1u);
    EXPECT_TRUE(master.cardTypes.GetById("cool"));
    EXPECT_FALSE(master.cardTypes.GetById("x"));
    EXPECT_FLOAT_EQ(utility->GetCharacterTotalBonus("a", 11), 0.15f);
    EXPECT_FLOAT_EQ(utility->GetCharacterTotalBonus("a", 99), 0.2f);
}

TEST_F(MasterTest, ConstantsAreTypedOrAbsent) {
    EXPECT_EQ(master.constants.DECK_COUNT, 0);
    EXPECT_EQ(master.constants.ITEM_ID_GOLD, "");
    EXPECT_EQ(master.constants.CONVERT_PIECE_COUNT(1), 25);
    EXPECT_EQ(master.constants.CONVERT_PIECE_COUNT(2), -1);
    EXPECT_EQ(master.constants.CONVERT_PIECE_TICKET_COUNT(0), -1);
}

TEST_F(MasterTest, CombosAreRankedByTheDifficulty) {
    const std::tuple<int, int, int> ranks[] = {{0, 333, 4}, {0, 332, 3}, {0, 299, 3}, {0, 298, 2},
                                               {0, 233, 2}, {0, 166, 1},  // 90, 70 and 50 percent of 333
                                               {2, 500, 4}, {2, 449, 2}, {2, 250, 1}, {2, 249, 0}};
    for (auto [level, combo, rank] : ranks) {
        EXPECT_EQ(utility->BuildComboThresholds("m", level), 4);
        EXPECT_EQ(utility->GetComboRank(combo), rank) << level << ' ' << combo;
    }
    EXPECT_EQ(utility->GetAchievedComboMissionIds(450), (std::vector<std::string>{"k1", "k3"}));
    EXPECT_EQ(MasterUtility::BuildMusicMissionTypes(3, 2),
              (std::vector<std::string>{"combo1", "combo2", "rankC", "rankB", "rankA"}));
    EXPECT_EQ(utility->BuildComboThresholds("m", 3), 0);
    EXPECT_EQ(utility->GetComboRank(999), 0);
}

TEST_F(MasterTest, SkillNumbersFillTheirDescription) {
    SkillStatusEntity now, next;
    const auto text = [&](const SkillStatusEntity& status) {
        const auto arguments = utility->BuildSkillDescriptionArgs(&status, &now);
        std::string all;
        for (const FormatValue& value : *arguments) all += *value.ToText("") + ";";
        return all;
    };
    now.duration = next.duration = 4.5f;
    next.score_mul = 0.135f;
    next.life_add = 20;
    now.life_add = 20;
    EXPECT_EQ(text(next), "4.5;<color=#0f0>14</color>;20;");
    now.score_mul = next.score_mul = 0.125f;
    EXPECT_EQ(text(next), "4.5;12;20;");
    next.score_mul = 0.004f;
    EXPECT_EQ(text(next), "4.5;;20;");
    EXPECT_FALSE(utility->BuildSkillDescriptionArgs(nullptr));
}

TEST_F(MasterTest, PeriodsIncludeBothEnds) {
    const auto ids = [](const auto& rows) {
        std::string all;
        for (auto& row : rows) all += row->id + " ";
        return all;
    };
    SetNow("2026-05-01T01:00:01Z");
    EXPECT_EQ(ids(master.events.GetByNowTime()), "e ");
    EXPECT_EQ(ids(master.musics.GetByNowTime()), "m ");
    EXPECT_EQ(ids(master.gachas.GetByNowTime()), "g ");
    SetNow("2026-05-01T03:00:01Z");
    EXPECT_EQ(ids(master.events.GetByNowTime()), "");
    EXPECT_EQ(ids(master.stories.GetByScenarioId("s")), "1 2 3 ");
}

// Some tables are not looked up by the key of their shape.
TEST_F(MasterTest, TablesAreSearchedByWhatTheirUsersKnow) {
    EXPECT_EQ(master.characterExpBoosts.GetByGroupId("a").at(0)->group_id, "x");
    EXPECT_EQ(master.gachaRarities.GetByGroupId("g").size(), 1u);
    EXPECT_EQ(master.gachaRarities.GetGachaRewardId("g", 1), "stars");
    EXPECT_EQ(master.gachaRarities.GetGachaRewardId("g", 0), "");
    EXPECT_EQ(master.gachas.GetTutorialGacha()->id, "first");
    EXPECT_EQ(master.exchangeProducts.GetById("p", 1)->need_count, 5);
    EXPECT_FALSE(master.exchangeProducts.GetById("p", 2));
    std::string places;
    for (auto& reward : master.rankingRewards.GetByGroupId("r")) places += reward->id;
    EXPECT_EQ(places, "214");
}

TEST_F(MasterTest, ANewDocumentReplacesTheTables) {
    const RowPtr<CardEntity> card = master.cards.GetById("c1");
    master.SetDownloadedMaster("2", std::move(*ReadMaster(R"({"cards": null})", "test")));
    EXPECT_FALSE(master.cards.GetById("c1"));
    EXPECT_EQ(card->name, "N_C1");
}

TEST(ClientTableTest, EveryRowStaysReachable) {
    const auto row = [](const char* id, const char* url) {
        ExternalLinkParam param;
        param.id = id, param.url = url;
        return param;
    };
    ExternalLinkTable table;
    table.SetRows({row("A", "1"), row("A", "2"), row("B", "3"), row("B_(2)", "4"), row("B", "5")});
    EXPECT_EQ(table.Get("A")->url, "1");
    EXPECT_EQ(table.Get("A_(1)")->url, "2");
    EXPECT_EQ(table.Get("B_(2)")->url, "4");
    EXPECT_EQ(table.Get("B_(3)")->url, "5");  // the next free name
    EXPECT_FALSE(table.Get("a"));
}
