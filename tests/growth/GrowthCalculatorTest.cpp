#include "game/menu/growth/GrowthCalculator.h"

#include <gmock/gmock.h>

#include <array>

using namespace game;
using testing::ElementsAre;

namespace {

// Five levels, the last at 1000. Items of 10, 100 and 1000 points, each point for 2 gold.
GrowthCalculator Plan(int exp, std::array<uint32_t, 3> owned, std::array<uint32_t, 3> chosen, uint32_t gold) {
    GrowthCalculator plan;
    plan.exp = exp;
    plan.steps = {0, 100, 200, 400, 1000};
    plan.items = {{"S", 10, owned[0], chosen[0]}, {"M", 100, owned[1], chosen[1]}, {"L", 1000, owned[2], chosen[2]}};
    plan.goldPerExp = 2;
    plan.gold = gold;
    return plan;
}
std::vector<uint32_t> Chosen(const GrowthCalculator& plan) {
    return {plan.items[0].chosen, plan.items[1].chosen, plan.items[2].chosen};
}

}  // namespace

TEST(GrowthCalculator, ShowsWhatItemsBringAndCost) {
    const struct {
        int exp;
        std::array<uint32_t, 3> chosen;
        int level, missing;
        float share;
        int64_t price;
        bool canTrain;
    } cases[] = {
        {0, {0, 0, 0}, 1, 100, 0, 0, false},
        {100, {5, 0, 0}, 2, 50, 0.5f, 100, true},
        {100, {0, 1, 0}, 3, 200, 0, 200, true},
        {390, {1, 0, 0}, 4, 600, 0, 20, true},
        {899, {0, 1, 0}, 4, 1, 599 / 600.f, 200, true},
        {900, {0, 1, 0}, 5, 0, 1, 200, true},
        {100, {0, 0, 1}, 5, 0, 1, 2000, true},   // what is too much costs as well: exactly all the gold
        {100, {1, 0, 1}, 5, 0, 1, 2020, false},  // more than there is
        {100, {0, 0, 3'000'000}, 5, 0, 1, 6'000'000'000, false},
        {1000, {0, 0, 0}, 5, 0, 1, 0, false},
    };
    for (const auto& each : cases) {
        const GrowthCalculator plan = Plan(each.exp, {9, 9, 9}, each.chosen, 2000);
        SCOPED_TRACE(testing::Message() << each.exp << " and " << testing::PrintToString(each.chosen));
        EXPECT_EQ(plan.LevelAfter(), each.level);
        EXPECT_EQ(plan.IsAtCap(), each.level == 5);
        EXPECT_EQ(plan.ExpToNextLevel(), each.missing);
        EXPECT_FLOAT_EQ(plan.ShareOfLevel(), each.share);
        EXPECT_EQ(plan.Price(), each.price);
        EXPECT_EQ(plan.CanTrain(), each.canTrain);
    }
}

TEST(GrowthCalculator, AddsNoMoreItemsThanAreOwnedAndUseful) {
    const struct {
        int exp;
        std::array<uint32_t, 3> chosen;
        int item;
        uint32_t more, count;
    } cases[] = {
        {0, {0, 0, 0}, 0, 1, 1},    {0, {0, 0, 0}, 0, 99, 20},  // all that are owned
        {0, {20, 0, 0}, 0, 1, 20},  {0, {0, 0, 0}, 1, 99, 10},  // as many as the cap takes
        {100, {0, 0, 0}, 2, 99, 1},                             // the last one goes beyond it
        {100, {0, 0, 1}, 0, 1, 0},  {895, {0, 1, 0}, 0, 99, 1},
    };
    for (const auto& each : cases) {
        const GrowthCalculator plan = Plan(each.exp, {20, 20, 20}, each.chosen, 0);
        EXPECT_EQ(plan.CountAfter(plan.items[size_t(each.item)], each.more), each.count)
            << each.exp << " and " << testing::PrintToString(each.chosen);
    }
}

TEST(GrowthCalculator, ChoosesTheBestItemsThatTheGoldPaysFor) {
    const struct {
        int exp;
        std::array<uint32_t, 3> owned;
        uint32_t gold;
        std::vector<uint32_t> chosen;
    } cases[] = {
        {100, {50, 50, 50}, 9999, {0, 0, 1}},  // one that goes beyond the cap is enough
        {100, {50, 50, 50}, 2000, {0, 0, 1}}, {100, {50, 50, 50}, 1999, {0, 9, 0}},  // too dear: the next ones
        {100, {50, 50, 0}, 1799, {0, 8, 0}},  // not all of them: nothing smaller besides
        {100, {50, 4, 0}, 9999, {50, 4, 0}},  {100, {99, 4, 0}, 821, {1, 4, 0}},     {100, {50, 50, 50}, 19, {0, 0, 0}},
        {100, {50, 50, 50}, 0, {0, 0, 0}},    {1000, {50, 50, 50}, 9999, {0, 0, 0}},
    };
    for (const auto& each : cases) {
        GrowthCalculator plan = Plan(each.exp, each.owned, {7, 7, 7}, each.gold);
        plan.ChooseBest();
        EXPECT_EQ(Chosen(plan), each.chosen) << each.exp << " with " << each.gold << " gold";
    }
    GrowthCalculator free = Plan(0, {9, 9, 9}, {}, 100);
    free.goldPerExp = 0;  // the price isn't known
    free.ChooseBest();
    EXPECT_THAT(Chosen(free), ElementsAre(0, 0, 0));
}
