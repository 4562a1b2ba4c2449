// The lists of cards that say more than in which order cards stand.
#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/cards/CardGrowthMarks.h"
#include "game/menu/cards/CardLibrary.h"
#include "tests/app/AppTest.h"

using namespace game;
using testing::ElementsAre;

namespace {

// "hidden" is of a rarity that has no ranks.
constexpr const char* master = R"({
  "cards": [
    {"id": "a1", "character_id": "a", "rarity": 1, "sort_order": 2, "status_base_id": "weak", "skill_level_id": "skill"},
    {"id": "a2", "character_id": "a", "rarity": 0, "sort_order": 1, "status_base_id": "weak", "skill_level_id": "skill"},
    {"id": "b3", "character_id": "b", "rarity": 1, "sort_order": 3, "status_base_id": "good", "skill_level_id": "skill"},
    {"id": "hidden", "character_id": "b", "rarity": 9, "sort_order": 4}],
  "characters": [{"id": "a", "sort_order": 8}, {"id": "b", "sort_order": 7}],
  "cardStatuses": [{"id": "weak", "performance": 10}, {"id": "good", "performance": 90}],
  "cardRanks": [{"group_id": "r", "rarity": 0, "rank": 0, "max_level": 20},
    {"group_id": "sr", "rarity": 1, "rank": 0, "max_level": 30, "piece_count": 0},
    {"group_id": "sr", "rarity": 1, "rank": 1, "max_level": 40, "piece_count": 5}],
  "skillLevels": [{"group_id": "skill", "level": 1}, {"group_id": "skill", "level": 3}]
})";

class CardScreensTest : public AppTest {
  protected:
    CardScreensTest() {
        Get<TextTable>().Load();
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
    }
    void Own(const char* id, int pieces = 0) {
        Card card;
        card.cardId = id, card.createdAt = "2026-01-01";
        Get<PlayerDataService>().PutRecord(&PlayerResponse::cards, std::make_shared<const Card>(card));
        Piece piece;
        piece.cardId = id, piece.count = pieces;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::pieces, std::make_shared<const Piece>(piece));
    }
    static std::vector<std::string> Ids(const std::vector<CardIconCellData>& cells) {
        std::vector<std::string> ids;
        for (const auto& cell : cells) ids.push_back(cell.cardId);
        return ids;
    }
};

}  // namespace

TEST_F(CardScreensTest, CardsThatCanGrowNoMoreSaySo) {
    using enum CardSortKey;
    const struct {
        CardGrowth growth;
        CardSortKey key;
        CardIconCellData card;
        const char* label;  // "" stays
        bool isDisabled;
    } cases[] = {{CardGrowth::Level, Level, {"a1", 29, 0, 1}, "", false},
                 {CardGrowth::Level, Level, {"a1", 30, 0, 1}, "Lv. MAX", true},
                 {CardGrowth::Level, Rarity, {"a1", 30, 0, 1}, "Lv. MAX", true},
                 {CardGrowth::Level, TotalPower, {"a1", 30, 0, 1}, "", true},
                 {CardGrowth::Level, Level, {"a1", 30, 1, 1}, "", false},
                 {CardGrowth::SkillLevel, SkillLevel, {"a2", 20, 0, 2}, "", false},
                 {CardGrowth::SkillLevel, SkillLevel, {"a2", 20, 0, 3}, "Skill MAX", true},
                 {CardGrowth::SkillLevel, Level, {"a2", 20, 0, 3}, "", true},
                 {CardGrowth::Rank, Rank, {"a1", 1, 0, 1}, "", false},
                 {CardGrowth::Rank, Rank, {"a1", 1, 1, 1}, "Rank MAX", false},
                 {CardGrowth::Rank, Level, {"a1", 1, 1, 1}, "", false},
                 {CardGrowth::Level, Level, {"unknown", 99, 9, 9}, "", false}};
    for (const auto& each : cases) {
        std::vector<CardIconCellData> cells{each.card};
        Get<CardGrowthMarks>().Mark(each.growth, each.key, cells);
        EXPECT_EQ(cells[0].sortLabel, each.label) << int(each.growth) << " by " << int(each.key);
        EXPECT_EQ(cells[0].isAtLimit, *each.label != 0) << int(each.growth) << " by " << int(each.key);
        EXPECT_EQ(cells[0].isDisabled, each.isDisabled) << int(each.growth) << " by " << int(each.key);
    }
}

TEST_F(CardScreensTest, CardsWithEnoughPiecesForTheNextRankComeFirst) {
    Own("a1", 4), Own("a2", 99), Own("b3", 5);
    std::vector<CardIconCellData> cells{{"a2"}, {"a1"}, {"b3"}};
    for (CardIconCellData& cell : cells) cell.sortLabel = cell.cardId;
    Get<CardGrowthMarks>().Mark(CardGrowth::Rank, CardSortKey::Level, cells);
    EXPECT_THAT(Ids(cells), ElementsAre("b3", "a2", "a1"));
    EXPECT_EQ(cells[0].sortLabel, "b3");
    EXPECT_TRUE(cells[0].isLimitBreakReady);
    EXPECT_FALSE(cells[1].isLimitBreakReady || cells[2].isLimitBreakReady);
}

TEST_F(CardScreensTest, TheLibraryHasEveryCardAtItsBest) {
    Own("a1");
    using enum CardSortKeySecondary;
    const struct {
        CardSortKeySecondary key;
        std::vector<std::string> descending;
    } cases[] = {{EntryOrder, {"a2", "a1", "b3"}},
                 {Rarity, {"a1", "b3", "a2"}},
                 {Artist, {"a2", "a1", "b3"}},
                 {TotalPower, {"b3", "a2", "a1"}},
                 {ObtainOrder, {"a1", "a2", "b3"}}};
    CardSortState state(CardSortKey::Level);
    for (const auto& each : cases) {
        state.secondaryKey = each.key;
        state.isAscending = false;
        EXPECT_EQ(Ids(Get<CardLibrary>().BuildCells(state)), each.descending) << int(each.key);
        state.isAscending = true;
        auto cells = Get<CardLibrary>().BuildCells(state);
        std::ranges::reverse(cells);
        EXPECT_EQ(Ids(cells), each.descending) << int(each.key) << ", ascending";
    }
    const auto cells = Get<CardLibrary>().BuildCells(state);  // b3, a2, a1
    EXPECT_EQ(cells[2].level, 40);
    EXPECT_EQ(cells[2].rank, 1);
    EXPECT_FALSE(cells[2].isNotObtained);
    EXPECT_TRUE(cells[1].isNotObtained);
}
