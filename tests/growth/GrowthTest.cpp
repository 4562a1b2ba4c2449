// What a card can grow to, what that costs this player, and the buttons that choose it.
#include "game/master/DownloadedMaster.h"
#include "game/menu/growth/CardLevelUpModel.h"
#include "game/menu/growth/CardRankUpModel.h"
#include "game/menu/growth/SkillLevelUpModel.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/menu/parts/RepeatButton.h"
#include "tests/app/AppTest.h"

using namespace game;

namespace {

constexpr const char* master = R"json({
  "constants": [{"id": "ITEM_ID_GOLD", "value": "GOLD"}, {"id": "ENHANCE_CARD_BASE_GOLD", "value": "2"},
    {"id": "ENHANCE_SKILL_BASE_GOLD", "value": "50"}, {"id": "LIMIT_BREAK_CARD_BASE_GOLD", "value": "200"}],
  "items": [{"id": "ITEM_CARD_EXP_1", "category": "cardExp", "effect_num": 100},
    {"id": "ITEM_CARD_EXP_2", "category": "skillExp", "effect_num": 500},
    {"id": "ITEM_SKILL_EXP_1", "category": "skillExp", "effect_num": 10}],
  "cards": [{"id": "star", "rarity": 1, "level_id": "slow", "skill_level_id": "skill", "status_base_id": "base", "status_level_id": "step"}],
  "cardStatuses": [{"id": "base", "performance": 100}, {"id": "step", "performance": 7, "stamina": 3}],
  "cardRanks": [{"group_id": "r", "rarity": 1, "rank": 0, "max_level": 2}, {"group_id": "r", "rarity": 1, "rank": 1, "max_level": 3, "piece_count": 20},
    {"group_id": "r", "rarity": 1, "rank": 2, "max_level": 4, "piece_count": 40}, {"group_id": "n", "rarity": 0, "rank": 3, "max_level": 9}],
  "cardLevels": [{"group_id": "slow", "level": 1, "exp": 0}, {"group_id": "slow", "level": 2, "exp": 150},
    {"group_id": "slow", "level": 3, "exp": 400}, {"group_id": "slow", "level": 4, "exp": 900}],
  "skillLevels": [{"group_id": "skill", "level": 1, "exp": 0}, {"group_id": "skill", "level": 2, "exp": 20}]
})json";

class GrowthTest : public AppTest {
  protected:
    GrowthTest() {
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
        Shared<ChosenCard>().id = "star";
    }
    void OwnCard(Card card) {
        card.cardId = "star";
        Get<PlayerDataService>().PutRecord(&PlayerResponse::cards, std::make_shared<const Card>(card));
    }
    void OwnItem(std::string id, uint32_t count) {
        Item item;
        item.itemId = std::move(id), item.count = count;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::items, std::make_shared<const Item>(item));
    }
    void OwnPieces(int count) {
        Piece pieces;
        pieces.cardId = "star", pieces.count = count;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::pieces, std::make_shared<const Piece>(pieces));
    }
};

}  // namespace

TEST_F(GrowthTest, TheRankLimitsTheLevel) {
    OwnItem("ITEM_CARD_EXP_1", 50);
    OwnItem("GOLD", 1'000'000);
    const struct {
        int rank, exp, level;
        uint32_t chosen;
        int levelAfter, powerAfter;
    } cases[] = {{0, 0, 1, 2, 2, 110}, {1, 150, 2, 3, 3, 120}, {2, 150, 2, 8, 4, 130}, {0, 150, 2, 0, 2, 110}};
    CardLevelUpModel& model = Get<CardLevelUpModel>();
    for (const auto& each : cases) {
        OwnCard({.exp = each.exp, .level = each.level, .rank = each.rank});
        model.Load(true);
        model.Plan().ChooseBest();
        EXPECT_EQ(model.Plan().items[0].chosen, each.chosen) << "rank " << each.rank;
        EXPECT_EQ(model.Plan().LevelAfter(), each.levelAfter) << "rank " << each.rank;
        EXPECT_EQ(model.GetPowerAfter(), each.powerAfter) << "rank " << each.rank;
    }
}

TEST_F(GrowthTest, AChoiceLastsUntilTheNextVisit) {
    OwnCard({.skillLevel = 1});
    OwnItem("ITEM_SKILL_EXP_1", 5);
    OwnItem("GOLD", 1000);
    SkillLevelUpModel& model = Get<SkillLevelUpModel>();
    model.Load(true);
    model.Plan().items[0].chosen = 2;
    model.Load(false);  // back from the question
    EXPECT_EQ(model.Plan().items[0].chosen, 2u);
    EXPECT_TRUE(model.Plan().CanTrain());
    OwnItem("GOLD", 999);
    OwnItem("ITEM_SKILL_EXP_1", 1);  // the rest has gone elsewhere
    model.Load(false);
    EXPECT_EQ(model.Plan().items[0].chosen, 1u);
    OwnItem("GOLD", 499);
    model.Load(false);
    EXPECT_FALSE(Await(model.TrainAsync()));  // one gold is missing: nobody is asked
    EXPECT_EQ(model.Plan().items[0].chosen, 1u);
    OwnItem("GOLD", 1000);
    OwnItem("ITEM_SKILL_EXP_1", 5);
    model.Load(true);
    EXPECT_EQ(model.Plan().items[0].chosen, 0u);

    Shared<ChosenCard>().id = "stranger";
    model.Load(true);
    EXPECT_FALSE(model.Plan().CanChoose());
}

TEST_F(GrowthTest, ARankCostsPiecesAndGold) {
    const struct {
        int rank, pieces;
        uint32_t gold;
        int nextRank, nextMaxLevel;
        float share;
        bool canRankUp;
    } cases[] = {{0, 20, 4000, 1, 3, 1, true}, {0, 20, 3999, 1, 3, 1, false}, {0, 19, 4000, 0, 2, 0.95f, false},
                 {1, 99, 8000, 2, 4, 1, true}, {1, 0, 0, 1, 3, 0, false},     {2, 99, 8000, 2, 4, 1, false}};
    CardRankUpModel& model = Get<CardRankUpModel>();
    for (const auto& each : cases) {
        SCOPED_TRACE(testing::Message() << "rank " << each.rank << " with " << each.pieces << " and " << each.gold);
        OwnCard({.rank = each.rank});
        OwnPieces(each.pieces);
        OwnItem("GOLD", each.gold);
        model.Load();
        EXPECT_EQ(model.NextRank(), each.nextRank);
        EXPECT_EQ(model.NextMaxLevel(), each.nextMaxLevel);
        EXPECT_FLOAT_EQ(model.ShareOfPieces(), each.share);
        EXPECT_EQ(model.CanRankUp(), each.canRankUp);
    }
}

TEST_F(GrowthTest, AHeldButtonClicksFasterAndFaster) {
    _ui.SetWindow({540, 960});
    Scene& scene = _world.CreateScene("Test");
    RepeatButton& button = *BuildObject("<Canvas><RepeatButton size='400 400'/></Canvas>", scene)
                                .Find("RepeatButton")
                                ->Get<RepeatButton>();
    Seconds(0.1);
    std::vector<double> clicks;
    double start = 0;
    button.Clicked.Subscribe([&] { clicks.push_back(_world.time.now - start); });
    const auto touch = [&](InputEvent::Kind kind) {
        _ui.Simulate({.kind = kind, .position = {270, 480}});
        _world.Step(1 / 60.f);
        start = _world.time.now;
    };
    const std::vector<double> rhythm{1, 1.8, 2.4, 2.8, 3, 3.1, 3.2};
    for (int press = 0; press < 2; ++press) {  // the second one begins slowly again
        touch(InputEvent::FingerDown);
        clicks.clear();
        Seconds(3.28);
        EXPECT_THAT(clicks, testing::Pointwise(testing::DoubleNear(0.12), rhythm));
        touch(InputEvent::FingerUp);
    }
    touch(InputEvent::FingerDown);
    clicks.clear();
    Seconds(1.1);
    button.StopRepeating();
    Seconds(2);
    EXPECT_EQ(clicks.size(), 1u);
}
