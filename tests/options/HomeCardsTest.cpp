#include "game/menu/options/HomeCards.h"

#include <gmock/gmock.h>

using namespace game;

namespace {

using Ids = std::array<std::string, 4>;

HomeCards Standing(const Ids& ids) {
    HomeCards cards;
    cards.ids = ids;
    return cards;
}

}  // namespace

TEST(HomeCards, AChosenCardTradesPlacesWithTheOneThere) {
    const struct {
        Ids before;
        size_t place;
        const char* card;
        Ids after;
    } cases[] = {
        {{"main", "a", "", ""}, 1, "new", {"main", "new", "", ""}},  // the old one leaves
        {{"main", "a", "b", ""}, 2, "a", {"main", "b", "a", ""}},
        {{"main", "a", "", ""}, 3, "a", {"main", "", "", "a"}},
        {{"main", "a", "", ""}, 1, "main", {"a", "main", "", ""}},
        {{"main", "a", "", ""}, 0, "a", {"a", "main", "", ""}},
        {{"main", "a", "", ""}, 1, "a", {"main", "a", "", ""}},
        {{"main", "a", "", ""}, 2, "main", {"main", "a", "", ""}},  // nobody would be the main one
    };
    for (const auto& each : cases) {
        HomeCards cards = Standing(each.before);
        cards.Put(each.place, each.card);
        EXPECT_EQ(cards.ids, each.after) << each.card << " at " << each.place;
    }
}

TEST(HomeCards, TheNextCardFollowsTheMainOne) {
    const struct {
        Ids before;
        size_t place;
        Ids after;
    } cases[] = {
        {{"main", "a", "b", ""}, 1, {"main", "", "b", ""}},
        {{"main", "", "b", "c"}, 0, {"b", "", "", "c"}},
        {{"main", "", "", ""}, 0, {"main", "", "", ""}},  // the last one stays
        {{"main", "", "", ""}, 2, {"main", "", "", ""}},
    };
    for (const auto& each : cases) {
        HomeCards cards = Standing(each.before);
        cards.Clear(each.place);
        EXPECT_EQ(cards.ids, each.after) << each.place;
    }
}

TEST(HomeCards, AProfileTellsAPlaceThatWasLeftFromOneThatNeverHadACard) {
    ProfileParam profile;
    profile.mainCardId = "main";
    profile.homeCardId3 = "b";
    HomeCards cards(profile);
    cards.Clear(2);
    cards.Put(3, "c");
    cards.WriteTo(profile);
    EXPECT_EQ(profile.mainCardId, "main");
    EXPECT_EQ(profile.homeCardId2, std::nullopt);
    EXPECT_EQ(profile.homeCardId3, "");
    EXPECT_EQ(profile.homeCardId4, "c");
}
