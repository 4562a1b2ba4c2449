#include "game/master/DownloadedMaster.h"
#include "game/menu/cards/CardDetailModel.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/menu/parts/RewardDetails.h"
#include "tests/app/AppTest.h"

using namespace game;

namespace {

constexpr const char* master = R"({
  "cards": [{"id": "star", "rarity": 1, "level_id": "slow", "skill_id": "sing", "skill_level_id": "skill"}],
  "cardRanks": [{"group_id": "sr", "rarity": 1, "rank": 0, "max_level": 3},
    {"group_id": "sr", "rarity": 1, "rank": 1, "max_level": 4}],
  "cardLevels": [{"group_id": "slow", "level": 1, "exp": 0}, {"group_id": "slow", "level": 2, "exp": 100},
    {"group_id": "slow", "level": 3, "exp": 300}, {"group_id": "slow", "level": 4, "exp": 700}],
  "skillLevels": [{"group_id": "skill", "level": 1, "exp": 0}, {"group_id": "skill", "level": 2, "exp": 20}]
})";

class CardDetailTest : public AppTest {
  protected:
    CardDetailModel& _model = Get<CardDetailModel>();

    CardDetailTest() {
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
        Shared<ChosenCard>().id = "star";
    }
    void Own(int level, int exp, int rank) {
        Card card;
        card.cardId = "star", card.level = level, card.exp = exp, card.rank = rank, card.skillLevel = 1;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::cards, std::make_shared<const Card>(card));
    }
};

}  // namespace

TEST_F(CardDetailTest, ACardIsAtItsEndOnlyWhenItCanGrowNoMore) {
    const struct {
        int level, exp, rank, most, missing;
        float share;
    } cases[] = {{1, 0, 0, 3, 100, 0}, {1, 50, 0, 3, 50, 0.5f}, {2, 250, 0, 3, 50, 0.75f},  // one below its end
                 {3, 300, 0, 3, 0, 1}, {3, 300, 1, 4, 400, 0},  {4, 700, 1, 4, 0, 1},      {1, 999, 0, 3, 0, 1}};
    for (const auto& each : cases) {
        Own(each.level, each.exp, each.rank);
        _model.Load();
        const Growth level = _model.GetLevel();
        EXPECT_EQ(level.most, each.most) << each.level;
        EXPECT_EQ(level.missing, each.missing) << each.level;
        EXPECT_EQ(level.share, each.share) << each.level;
        EXPECT_EQ(level.IsAtMost(), each.level == each.most) << each.level;
        EXPECT_EQ(_model.GetRank().IsAtMost(), each.rank == 1) << each.level;
        EXPECT_TRUE(_model.CanGrow());
    }
}

TEST_F(CardDetailTest, ACardIsShownAsItsOwnerHasIt) {
    Own(2, 100, 0);
    Friend other;
    other.mainCardId = "star", other.mainCardLevel = 3, other.mainCardRank = 1, other.mainCardSkillLevel = 1;
    other.supportCardId = "star", other.supportCardLevel = 1, other.supportCardSkillLevel = 1;
    const auto mainCard = std::make_shared<const Friend>(other);
    other.mainCardId = "else";
    const auto supportCard = std::make_shared<const Friend>(other);
    other.supportCardId = "else";
    const auto neither = std::make_shared<const Friend>(other);
    using enum CardDetailOrigin;
    const struct {
        CardDetailOrigin origin;
        RecordPtr<Friend> other;
        int level, rank, skillLevel;
    } cases[] = {{Obtain, mainCard, 2, 0, 1},   {GachaResult, mainCard, 2, 0, 1}, {Library, mainCard, 4, 1, 2},
                 {Tutorial, mainCard, 1, 0, 1}, {OtherUser, mainCard, 3, 1, 1},   {OtherUser, supportCard, 1, 0, 1},
                 {OtherUser, neither, 4, 1, 2}};
    for (const auto& each : cases) {
        Shared<ChosenCard>().origin = each.origin;
        Get<FriendApiService>().CurrentFriend = each.other;
        _model.Load();
        EXPECT_EQ(_model.Shown().level, each.level) << int(each.origin);
        EXPECT_EQ(_model.Shown().rank, each.rank) << int(each.origin);
        EXPECT_EQ(_model.Shown().skillLevel, each.skillLevel) << int(each.origin);
        EXPECT_EQ(_model.CanGrow(), each.origin == Obtain) << int(each.origin);
    }

    // One that the player doesn't have is shown at its best, and can't be grown.
    Get<PlayerDataService>().ResetPlayerState();
    Shared<ChosenCard>().origin = Obtain;
    _model.Load();
    EXPECT_EQ(_model.Shown().level, 4);
    EXPECT_FALSE(_model.CanGrow());

    Get<RewardDetails>().Open("card", "unheard of");
    EXPECT_EQ(Shared<ChosenCard>().id, "star") << "there is nothing to show";
}
