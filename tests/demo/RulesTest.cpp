#include "tests/demo/Client.h"

namespace {

Reply StartLive(Client& client, const std::string& level, int tickets = 0) {
    auto owned = client.Owns("ITEM_TICKET_LIVE");
    return client.Post("api/game/play",
                       "{'musicLevelId':'" + level + "','deckNo':1,'supporterId':90000001,'liveTicket':{'before':" +
                           std::to_string(owned) + ",'after':" + std::to_string(owned - tickets) + "}}");
}

Reply FinishLive(Client& client, const Reply& start, const std::string& rank, int score, int combo = 20) {
    return client.Post("api/game/finish", "{'playId':" + std::to_string(start["playId"].UInt()) + ",'rank':'" + rank +
                                              "','score':" + std::to_string(score) +
                                              ",'combo':" + std::to_string(combo) + "}");
}

Reply PlayLive(Client& client, const std::string& rank, int score, int tickets = 0,
               const std::string& level = "m001_level_1", int combo = 20) {
    const Reply start = StartLive(client, level, tickets);
    return start.status == 200 ? FinishLive(client, start, rank, score, combo) : start;
}

std::string Repeat(std::string_view text, int times) {
    std::string all;
    while (times-- > 0) all += text;
    return all;
}

int64_t Gained(const Json& list, const std::string& id) {
    int64_t sum = 0;
    for (auto& entry : list.Items())
        if (entry["id"].Text() == id) sum += entry["count"].Int();
    return sum;
}

}  // namespace

TEST_F(ServerTest, ALivePaysOnceAndByItsTickets) {
    auto client = Player();
    auto gold = client.Owns("ITEM_GOLD");
    auto reply = PlayLive(client, "A", 40000, 2);
    ASSERT_EQ(reply.status, 200) << engine::WriteJson(reply.body);
    EXPECT_EQ(Gained(reply["gainedObjects"], "ITEM_GOLD"), 1400 * 3);
    EXPECT_EQ(Gained(reply["musicMissionGainedObjects"], "ITEM_GOLD"), 1000);  // rank C
    EXPECT_EQ(client.Owns("ITEM_GOLD"), gold + 1400 * 3 + 1000);
    EXPECT_EQ(reply["result"]["consumedLiveTicket"].Int(), 2);
    EXPECT_EQ(reply["result"]["experience"]["leaderExp"].Int(), 110 * 150 / 100 * 3);
    EXPECT_EQ(Find(reply["cards"], "cardId", "card_001")["exp"].Int(), 110 * 150 / 100 * 3);
    EXPECT_EQ(reply["music"]["bestRank"].Text(), "A");

    // The same finish again, as a new message, finds no live to finish.
    EXPECT_EQ(client.Post("api/game/finish", "{'playId':1,'rank':'S','score':1,'combo':1}").Error(), "OUT_OF_TERM");
    reply = PlayLive(client, "B", 100);
    EXPECT_EQ(reply["music"]["highScore"].Int(), 40000);
    EXPECT_EQ(reply["music"]["bestRank"].Text(), "A");
    EXPECT_TRUE(reply["musicMissionGainedObjects"].Items().empty());
}

TEST_F(ServerTest, GoodScoresOpenHarderLevels) {
    auto client = Player();
    EXPECT_EQ(PlayLive(client, "A", 1, 0, "m001_level_3").Error(), "BAD_REQUEST");
    EXPECT_TRUE(PlayLive(client, "B", 99999, 0, "m001_level_2")["unlockedMusic"].IsNull());
    EXPECT_EQ(PlayLive(client, "B", 100000, 0, "m001_level_2")["unlockedMusic"]["musicLevelId"].Text(), "m001_level_3");
    EXPECT_EQ(PlayLive(client, "B", 1, 0, "m001_level_3").status, 200);
}

// A refused request changes nothing.
TEST_F(ServerTest, RefusalsLeaveThePlayerAlone) {
    auto client = Player();
    struct Case {
        const char *method, *path, *body, *error;
    };
    const Case cases[] = {
        {"POST", "api/exchangelivetickets", "{'count': 51}", "BAD_REQUEST"},
        {"POST", "api/gachas/GACHA_001_D3/play", "{'playCount': 2}", "BAD_REQUEST"},  // one at a time
        {"POST", "api/gachas/GACHA_002_D3/play", "{'playCount': 4}", "NOT_ENOUGH"},   // three tickets
        {"POST", "api/gachas/GACHA_002_D1/play", "{'playCount': 2}", "BAD_REQUEST"},
        {"POST", "api/gachas/GACHA_999/play", "{'playCount': 1}", "NOT_FOUND"},
        {"POST", "api/cards/card_001/enhance", "{'items':[{'id':'ITEM_CARD_EXP_1','count':{'before':99,'after':0}}]}",
         "NOT_ENOUGH"},
        {"POST", "api/cards/card_001/enhance", "{'items':[{'id':'ITEM_SKILL_EXP_1','count':{'before':10,'after':9}}]}",
         "BAD_REQUEST"},
        {"POST", "api/cards/card_002/enhance", "{'items':[{'id':'ITEM_CARD_EXP_1','count':{'before':20,'after':19}}]}",
         "NOT_FOUND"},
        {"POST", "api/cards/card_001/limitbreak", "{'rank': 1}", "NOT_ENOUGH"},
        {"POST", "api/exchange", "{'exchangeProductId':'EXCHANGE_PIECE_R_0001','exchangeCount':1}", "NOT_ENOUGH"},
        {"POST", "api/exchange", "{'exchangeProductId':'EXCHANGE_PIECE_R_0001','exchangeCount':51}", "OUT_OF_TERM"},
        {"PUT", "api/decks/2", "{'cardId1':'card_001','cardId2':'card_001','cardId3':'card_005','cardId4':'card_009'}",
         "BAD_REQUEST"},
        {"PUT", "api/decks/13", "{}", "BAD_REQUEST"},
        {"POST", "api/missions/mission_live_10/recv", "{}", "BAD_REQUEST"},
        {"POST", "api/characters/c001/rank/recv", "{}", "ALREADY_RECEIVED"},
        {"POST", "api/stories/story_event_01/play", "{}", "NOT_FOUND"},
        {"POST", "api/gifts/recv", "{'ids': [1, 999]}", "BAD_REQUEST"},
        {"POST", "api/initname", "{'name': 'The Moderator'}", "INVALID_PLAYER_NAME"},
        {"POST", "api/initname", "{'name': 'A name of thirteen'}", "INVALID_PLAYER_NAME"},
        {"POST", "api/friends/123/request", "{}", "NOT_FOUND"},
        {"POST", "api/friends/90000008/request", "{}", "TARGET_FRIEND_LIMIT"},
        {"POST", "api/friends/90000005/approve", "{}", "FRIEND_REQUEST_NOT_FOUND"},
        {"POST", "api/nothing", "{}", "NOT_FOUND"},
    };
    auto before = client.Me();
    for (auto& test : cases) {
        EXPECT_EQ(client.Send(test.method, test.path, test.body).Error(), test.error) << test.path << ' ' << test.body;
        EXPECT_EQ(client.Me(), before) << test.path << ' ' << test.body;
    }
}

// Cards that share a chance are counted together: one alone comes too seldom.
TEST_F(ServerTest, DrawsFollowTheRatesThatTheyShow) {
    for (const std::string draw : {"GACHA_001", "GACHA_002", "GACHA_003"}) {
        auto client = Player();
        std::map<std::string, double> shown;
        std::map<double, double> chances, drawn;  // by the chance of a single card
        std::set<std::string> rare;
        auto rates = client.Get("api/gachas/" + draw + "/rate");
        for (auto& rarity : rates["rarities"].Items())
            for (auto& card : rarity["rewards"].Items()) {
                const double rate = shown[card["objectId"].Text()] = card["rate"].Number();
                chances[rate] += rate;
                if (rarity["rarity"].Int() == 1) rare.insert(std::string(card["objectId"].Text()));
            }
        double all = 0;
        for (auto& [rate, sum] : chances) all += sum;
        EXPECT_NEAR(all, 100, 0.05) << draw;

        // Of ten cards nine come at these rates; the last one is a promised SR.
        constexpr int players = 100, drawsOfEach = 3, cards = players * drawsOfEach * 9;
        for (int i = 0; i < players; ++i) {
            Client other = Player();
            for (int times = 0; times < drawsOfEach; ++times) {
                auto reply = other.Post("api/gachas/" + draw + "_D2/play", "{'playCount': 1}");
                const auto& given = reply["gainedObjects"].Items();
                ASSERT_EQ(given.size(), 10u);
                for (size_t card = 0; card < 9; ++card) ++drawn[shown.at(std::string(given[card]["id"].Text()))];
                EXPECT_TRUE(rare.contains(std::string(given[9]["id"].Text())));
            }
        }
        for (auto& [rate, sum] : chances) {
            const double expected = cards * sum / 100;
            EXPECT_NEAR(drawn[rate], expected, 5 * std::sqrt(expected * (1 - sum / 100))) << draw << ' ' << rate;
        }
    }
}

TEST_F(ServerTest, WhatIsLimitedComesToAnEnd) {
    auto client = Player();
    client.Post("api/tutorials/1000");
    const std::string tickets = std::to_string(client.Owns("ITEM_TICKET_LIVE"));
    const auto start = client.Post(
        "api/game/play", "{'musicLevelId':'m002_level_1','deckNo':1,'supporterId':90000001,'liveTicket':{'before':" +
                             tickets + ",'after':" + tickets + "}}");
    const std::string play = "{'playId':" + std::to_string(start["playId"].UInt());
    EXPECT_EQ(client.Post("api/game/retire", play + "}").status, 200);
    EXPECT_EQ(client.Post("api/game/finish", play + ",'rank':'S','score':1,'combo':1}").Error(), "OUT_OF_TERM");
    for (int i = 0; i < 6; ++i) PlayLive(client, "S", 500000, 1, "m002_level_1");
    const std::string ticket = "{'exchangeProductId':'EXCHANGE_DD_0006','exchangeCount':2}";
    EXPECT_EQ(client.Post("api/exchange", ticket).status, 200);
    EXPECT_EQ(client.Post("api/exchange", ticket).status, 200);
    EXPECT_EQ(client.Post("api/exchange", ticket).Error(), "OUT_OF_TERM") << "five a month";
}

TEST_F(ServerTest, ADrawIsPaidWithFreeOrbsFirst) {
    auto client = Player();
    auto reply = client.Post("api/gachas/GACHA_002_D2/play", "{'playCount': 1}");
    EXPECT_EQ(reply["properties"]["freeOrb"].Int(), 1000);
    EXPECT_EQ(reply["properties"]["paidOrb"].Int(), 100);
    EXPECT_EQ(reply["gachaDetail"]["playCount"].Int(), 1);
}

TEST_F(ServerTest, CardsGrowByItemsAndGold) {
    auto client = Player();
    auto gold = client.Owns("ITEM_GOLD");
    auto reply = client.Post("api/cards/card_001/enhance",
                             "{'items':[{'id':'ITEM_CARD_EXP_1','count':{'before':20,'after':15}}]}");
    EXPECT_EQ(reply["card"]["exp"].Int(), 500);
    EXPECT_EQ(reply["card"]["level"].Int(), 5);
    EXPECT_EQ(client.Owns("ITEM_GOLD"), gold - 1000);
    EXPECT_EQ(client.Owns("ITEM_CARD_EXP_1"), 15);

    reply = client.Post("api/cards/card_001/enhanceskill",
                        "{'items':[{'id':'ITEM_SKILL_EXP_1','count':{'before':10,'after':4}}]}");
    EXPECT_EQ(reply["card"]["skillLevel"].Int(), 3);  // 60 experience

    // The training counted for the day's mission and for the artist's wish.
    EXPECT_EQ(Find(client.Get("api/missions?category=daily&isReceived=1")["missions"], "missionId",
                   "mission_daily_train")["progress"]
                  .Int(),
              1);
    auto orders = client.Get("api/characterorders?category=normal&characterId=c001")["characterOrders"];
    auto& order = Find(orders, "characterOrderId", "order_c001_train");
    EXPECT_EQ(order["progress"].Int(), 4);
    reply = client.Post("api/characterorders/order_c001_train/" + order["date"].Text() + "/recv");
    EXPECT_EQ(reply["characterOrders"].At(0)["receivedProgress"].Int(), 3);
    EXPECT_EQ(Find(reply["characters"], "characterId", "c001")["exp"].Int(), 30);
}

TEST_F(ServerTest, MonthlyOrdersPayWhatTheGamePromises) {
    auto client = Player();
    for (int i = 0; i < 3; ++i) PlayLive(client, "D", 1);
    auto orders = client.Get("api/characterorders?category=monthly&characterId=c001")["characterOrders"];
    auto date = Find(orders, "characterOrderId", "order_c001_mlive")["date"].Text();

    // As the artist's screen reckons it.
    double rate = 1;
    auto master = client.Get("master/now.json");
    auto moment = engine::DateTime::Parse(date + " 04:00:00 +09:00");
    for (auto& boost : master["characterExpBoosts"].Items())
        if (boost["character_id"].Text() == "c001" && moment >= engine::DateTime::Parse(boost["open_at"].Text()) &&
            moment < engine::DateTime::Parse(boost["close_at"].Text()))
            rate = boost["limited_order_rate"].Number();
    EXPECT_GT(rate, 1);
    auto paid = client.Post("api/characterorders/order_c001_mlive/" + date + "/recv");
    EXPECT_EQ(Gained(paid["gainedObjects"], "c001"), int(40 * rate));
}

TEST_F(ServerTest, MissionsPayOnceAndDailyOnesBeginAnew) {
    auto client = Player();
    auto reply = client.Post("api/missions/all/recv", "{'category':'daily'}");
    EXPECT_EQ(Gained(reply["gainedObjects"], "ITEM_TICKET_LIVE"), 2);
    EXPECT_FALSE(Find(reply["missions"], "missionId", "mission_daily_login")["receivedAt"].Text().empty());
    EXPECT_EQ(client.Post("api/missions/mission_daily_login/recv").Error(), "ALREADY_RECEIVED");
    _later = std::chrono::hours(24);
    client.Login();
    EXPECT_EQ(client.Post("api/missions/mission_daily_login/recv").status, 200);
}

// One press is enough, however many steps are reached and whatever the receipts themselves fulfil.
TEST_F(ServerTest, ReceivingAllLeavesNothingToReceive) {
    auto client = Player();
    for (int i = 0; i < 5; ++i) PlayLive(client, "A", 1);
    auto reply = client.Post("api/characters/c005/orders/all/recv", "{'category':'normal'}");
    EXPECT_TRUE(reply["gainedObjects"].Items().empty());  // none of his cards has played
    reply = client.Post("api/characters/c001/orders/all/recv", "{'category':'normal'}");
    EXPECT_EQ(reply["gainedObjects"].Items().size(), 1u);
    EXPECT_EQ(Gained(reply["gainedObjects"], "c001"), 30 + 60 + 30 + 80);
    EXPECT_EQ(reply["characterOrders"].Items().size(), 2u);
    EXPECT_EQ(Find(reply["characterOrders"], "characterOrderId", "order_c001_lives")["receivedProgress"].Int(), 5);

    const auto tapes = client.Owns("ITEM_CARD_EXP_2");
    client.Post("api/cards/card_001/enhance",
                "{'items':[{'id':'ITEM_CARD_EXP_2','count':{'before':" + std::to_string(tapes) +
                    ",'after':" + std::to_string(tapes - 3) + "}}]}");
    reply = client.Post("api/missions/all/recv", "{'category':'daily'}");
    EXPECT_FALSE(Find(reply["missions"], "missionId", "mission_daily_all")["receivedAt"].Text().empty());

    // The wish that waits for the others comes along with the one that brings it closer.
    auto orders = client.Get("api/characterorders?category=monthly&characterId=c001")["characterOrders"];
    const auto date = Find(orders, "characterOrderId", "order_c001_mtrain")["date"].Text();
    reply = client.Post("api/characterorders/order_c001_mtrain/" + date + "/recv");
    EXPECT_EQ(Find(reply["characterOrders"], "characterOrderId", "order_c001_mall")["progress"].Int(), 1);
}

TEST_F(ServerTest, AMissionCountsEachOfItsSongs) {
    auto client = Player();
    for (const char* level : {"m002_level_1", "m005_level_1", "m001_level_1"}) PlayLive(client, "C", 1000, 0, level);
    EXPECT_EQ(Find(client.Get("api/missions")["missions"], "missionId", "mission_festival_play")["progress"].Int(), 2);
}

TEST_F(ServerTest, WeeksAndMonthsBeginAnewOnAServerThatRunsOn) {
    auto client = Player();
    PlayLive(client, "A", 60000);
    EXPECT_EQ(client.Post("api/stories/story_01_01/play").status, 200);
    EXPECT_EQ(client.Me()["scoreChallengeMusic"].At(0)["highScore"].Int(), 60000);
    while (client.Owns("ITEM_FESTIVAL") < 31) PlayLive(client, "S", 500000, 1, "m002_level_1");  // by chance
    for (const std::string product : {"EXCHANGE_DD_0001", "EXCHANGE_DD_0005"})
        EXPECT_EQ(client.Post("api/exchange", "{'exchangeProductId':'" + product + "','exchangeCount':1}").status, 200);
    _later = std::chrono::hours(24 * 8);
    client.Login();
    EXPECT_EQ(client.Me()["exchangeProducts"].Items().size(), 2u);
    EXPECT_FALSE(Find(client.Get("api/gachas")["gachas"], "gachaId", "GACHA_003").IsNull());
    _later = std::chrono::hours(24 * 31);
    client.Login();
    const auto traded = client.Me()["exchangeProducts"];
    ASSERT_EQ(traded.Items().size(), 1u);
    EXPECT_EQ(traded.At(0)["exchangeProductId"].Text(), "EXCHANGE_DD_0001") << "a title, which nobody needs twice";
    EXPECT_TRUE(client.Me()["scoreChallengeMusic"].Items().empty());
    EXPECT_EQ(client.Get("api/home")["badge"]["gifts"].Int(), client.Get("api/gifts")["total"].Int());
}

TEST_F(ServerTest, LoginBonusesGoOnDayByDay) {
    auto client = Player();
    EXPECT_EQ(client.Get("api/loginbonuses")["loginBonuses"].Items().size(), 2u);
    for (int day = 0; day < 8; ++day) {
        _later = std::chrono::hours(24 * day);
        client.Login();
        auto waiting = client.Get("api/loginbonuses")["loginBonuses"];
        EXPECT_EQ(Find(waiting, "id", "BONUS_DAILY")["progress"].Int(), day);
        EXPECT_EQ(Find(waiting, "id", "BONUS_WELCOME").IsNull(), day >= 7);  // seven days, once
        for (auto& bonus : waiting.Items())
            EXPECT_EQ(client.Post("api/loginbonuses/" + bonus["id"].Text() + "/recv").status, 200);
        EXPECT_TRUE(client.Get("api/loginbonuses")["loginBonuses"].Items().empty());
    }
    EXPECT_FALSE(Find(client.Me()["cards"], "cardId", "card_003").IsNull());
}

// In Tokyo it is noon, and in the player's next place still the night before.
TEST_F(ServerTest, TravellersLoseNothingAndArePaidOnce) {
    auto client = Player();
    const auto login = [&](const char* zone, int hours) {
        setenv("TZ", zone, 1);
        tzset();
        _later = std::chrono::hours(hours);
        client.Login();
    };
    const auto hasBonus = [&] {
        return !Find(client.Get("api/loginbonuses")["loginBonuses"], "id", "BONUS_DAILY").IsNull();
    };
    const auto progress = [&](const char* mission) {
        return Find(client.Get("api/missions")["missions"], "missionId", mission)["progress"].Int();
    };
    login("JST-9", 0);
    EXPECT_EQ(client.Post("api/loginbonuses/BONUS_DAILY/recv").status, 200);
    EXPECT_EQ(client.Post("api/gachas/GACHA_001_D3/play", "{'playCount': 1}").status, 200);
    client.Post("api/missions/mission_daily_login/recv");
    for (const auto& [zone, hours] : {std::pair("UTC0", -9), {"JST-9", 0}}) {
        login(zone, hours);
        EXPECT_FALSE(hasBonus()) << zone;
        EXPECT_EQ(progress("mission_draw_10"), 1) << zone;
        EXPECT_EQ(client.Post("api/missions/mission_daily_login/recv").Error(), "ALREADY_RECEIVED") << zone;
        EXPECT_EQ(client.Post("api/gachas/GACHA_001_D3/play", "{'playCount': 1}").Error(), "LIMIT_REACHED") << zone;
    }

    login("JST-9", 24 * 300);  // by a clock that is wrong
    EXPECT_EQ(client.Post("api/loginbonuses/BONUS_DAILY/recv").status, 200);
    login("JST-9", 24);
    EXPECT_TRUE(hasBonus());
    unsetenv("TZ");
    tzset();
}

TEST_F(ServerTest, TheFestivalRanksAndPaysWhenItsMonthIsOver) {
    auto client = Player(), winner = Player();
    for (auto* each : {&client, &winner}) each->Post("api/tutorials/1000");
    auto reply = PlayLive(client, "S", 500000, 1, "m002_level_1");
    // 5000 points, +30% for the deck's card of Neon Tide, +50% for the ticket.
    EXPECT_EQ(reply["totalScoreRanking"]["totalPoint"].Int(), 9750);
    EXPECT_EQ(Gained(reply["eventGainedObjects"]["gainedObjects"], "ITEM_FESTIVAL"), 5);
    auto top = client.Get("api/events/EVENT_FESTIVAL/ranking/top");
    EXPECT_EQ(top["rank"]["score"].Int(), 9750);
    auto place = top["rank"]["rank"].Int();
    EXPECT_EQ(top["rankingPlayers"].At(size_t(place) - 1)["id"].UInt(), client.id);
    PlayLive(winner, "S", 100'000'000, 0, "m002_level_1");

    _later = std::chrono::hours(24 * 20);
    const auto hasGift = [](Client& each, std::string_view object) {
        each.Login();
        return !Find(each.Get("api/gifts?page=1&max=20&isReceived=0")["data"], "objectId", object).IsNull();
    };
    EXPECT_TRUE(hasGift(client, "ITEM_PIECE_R"));
    EXPECT_TRUE(hasGift(winner, "title_headliner"));  // for the first place alone
    EXPECT_EQ(client.Get("api/events/EVENT_FESTIVAL/ranking/me")["rank"]["rank"].Int(), 0);
    EXPECT_EQ(PlayLive(client, "D", 100, 0, "m002_level_1")["totalScoreRanking"]["totalPoint"].Int(), 1);

    // The winner has its episodes and its card.
    reply = PlayLive(winner, "S", 100'000'000, 0, "m002_level_1");
    const auto& gained = reply["eventGainedObjects"]["gainedObjects"];
    for (const char* type : {"story", "card"}) EXPECT_TRUE(Find(gained, "type", type).IsNull()) << type;
    EXPECT_EQ(Find(gained, "type", "piece")["count"].Int(), 20);
    EXPECT_EQ(Find(gained, "type", "freeOrb")["count"].Int(), 100 + 50 + 50);
}

TEST_F(ServerTest, ALiveCountsForTheEventInWhichItBegan) {
    for (const char* song : {"m001_level_1", "m002_level_1"}) {  // one of each event
        _later = std::chrono::hours(24 * 18 + 15);               // the month ends in an hour
        auto client = Player();
        const Reply start = StartLive(client, song);
        _later += std::chrono::hours(2);
        const Reply late = FinishLive(client, start, "S", 500'000);
        EXPECT_EQ(late.status, 200) << song;
        for (const char* paid : {"totalScoreRanking", "scoreChallengeMusic", "eventGainedObjects"})
            EXPECT_TRUE(late[paid].IsNull()) << song << ' ' << paid;
        client.Login();
        EXPECT_FALSE(PlayLive(client, "S", 500'000, 0, song)["eventGainedObjects"].IsNull()) << song;

        // Whoever plays again begins again.
        _later -= std::chrono::hours(2);
        auto eager = Player();
        const Reply first = StartLive(eager, song);
        _later += std::chrono::hours(2);
        const Reply again = eager.Post("api/game/retry", "{'playId':" + std::to_string(first["playId"].UInt()) + "}");
        EXPECT_FALSE(FinishLive(eager, again, "S", 500'000)["eventGainedObjects"].IsNull()) << song;
    }
}

// The game has shown what it adds to the points.
TEST_F(ServerTest, ASupportersCardCountsAsItWasLent) {
    auto singer = Player(), helper = Player();
    helper.Post("api/tutorials/1000");
    const std::string tickets = std::to_string(singer.Owns("ITEM_TICKET_LIVE"));
    const auto start = singer.Post(
        "api/game/play", "{'musicLevelId':'m002_level_1','deckNo':1,'supporterId':" + std::to_string(helper.id) +
                             ",'liveTicket':{'before':" + tickets + ",'after':" + tickets + "}}");
    const std::string lent = start["supporter"]["supportCardId"].Text();
    const auto deck = Find(helper.Me()["decks"], "cardId1", lent);
    ASSERT_FALSE(deck.IsNull());
    const auto swapped = "{'cardId1':'" + deck["cardId2"].Text() + "','cardId2':'" + lent + "','cardId3':'" +
                         deck["cardId3"].Text() + "','cardId4':'" + deck["cardId4"].Text() + "'}";
    ASSERT_EQ(helper.Send("PUT", "api/decks/1", swapped).status, 200);
    const auto reply = singer.Post("api/game/finish", "{'playId':" + std::to_string(start["playId"].UInt()) +
                                                          ",'rank':'D','score':100,'combo':1}");
    EXPECT_EQ(reply["result"]["supporter"]["supportCardId"].Text(), lent);
}

TEST_F(ServerTest, FriendshipHasTwoSides) {
    auto hana = Player(), mei = Player();
    for (auto* client : {&hana, &mei}) client->Post("api/tutorials/1000");
    auto friends = [](Client& client, const std::string& category) {
        return client.Get("api/friends?category=" + category);
    };
    auto meiPath = "api/friends/" + std::to_string(mei.id), hanaPath = "api/friends/" + std::to_string(hana.id);
    EXPECT_EQ(hana.Post(meiPath + "/request")["friend"]["friendType"].Text(), "request");
    EXPECT_EQ(friends(mei, "request,approval")["status"]["approvalCount"].Int(),
              3);  // two computer players ask as well
    EXPECT_FALSE(friends(mei, "request,approval")["friends"].At(0)["isNew"].Bool());  // seen before
    EXPECT_EQ(mei.Post(hanaPath + "/approve")["friend"]["friendType"].Text(), "friend");
    for (auto* client : {&hana, &mei})
        EXPECT_EQ(Find(client->Get("api/missions").body["missions"], "missionId", "mission_friend_1")["progress"].Int(),
                  1);
    // A new friend is new until the list of friends is seen, but not for who has accepted. Two come with the game.
    const auto newFriends = [](Client& client) { return client.Get("api/home")["badge"]["friends"].Int(); };
    friends(hana, "request,approval");
    EXPECT_EQ(newFriends(hana), 3);
    EXPECT_EQ(newFriends(mei), 2);
    EXPECT_EQ(friends(hana, "friend")["status"]["friendCount"].Int(), 3);
    EXPECT_EQ(newFriends(hana), 0);
    // The request has been accepted: taking it back ends the friendship, and the answer says so.
    EXPECT_EQ(hana.Send("DELETE", meiPath + "/request")["beforeFriendType"].Text(), "friend");
    EXPECT_EQ(friends(mei, "friend")["status"]["friendCount"].Int(), 2);
    hana.Post(meiPath + "/request"), mei.Post(hanaPath + "/request");  // who asks back has agreed
    EXPECT_EQ(mei.Send("DELETE", hanaPath)["friend"]["friendType"].Text(), "guest");
    EXPECT_EQ(friends(hana, "friend")["status"]["friendCount"].Int(), 2);

    constexpr int room = 30;
    for (int count = 2; count < room; ++count) {
        auto next = Player();
        next.Post("api/tutorials/1000"), next.Post(hanaPath + "/request");
        EXPECT_EQ(hana.Post("api/friends/" + std::to_string(next.id) + "/approve").status, 200);
    }
    EXPECT_EQ(hana.Post(meiPath + "/request").Error(), "OWN_FRIEND_LIMIT");
    EXPECT_EQ(mei.Post(hanaPath + "/request").Error(), "TARGET_FRIEND_LIMIT");
}

TEST_F(ServerTest, TheFirstRunEndsWithTheCardsThatWerePicked) {
    auto client = Player();
    EXPECT_EQ(client.Post("api/initname", "{'name':'Hana'}")["player"]["tutorialStep"].Int(), 300);
    EXPECT_EQ(client.Post("api/tutorialcards/card_040/recv").Error(),
              "BAD_REQUEST");  // not one of those offered
    EXPECT_EQ(client.Post("api/tutorialcards/card_013/recv")["gainedObjects"].At(0)["id"].Text(), "card_013");
    const std::set<std::string> given{"card_001", "card_005", "card_009", "card_037"};
    std::set<std::string> owned = given;
    owned.insert("card_013");
    for (int i = 0; i < 9; ++i) {
        auto known = owned;
        const auto result = client.Post("api/tutorialgacha/play");
        for (auto& card : result["gachaResult"].Items()) {
            EXPECT_EQ(card["type"].Text(), known.insert(card["id"].Text()).second ? "card" : "piece");
            EXPECT_FALSE(given.contains(card["id"].Text())) << "everybody has it";
        }
    }
    auto drawn = client.Post("api/tutorialgacha/play")["gachaResult"];
    EXPECT_EQ(client.Get("api/tutorialgacha/result")["gachaPlayCount"].Int(), 10);
    EXPECT_EQ(client.Get("api/tutorialgacha/result")["gachaResult"], drawn);
    EXPECT_EQ(client.Post("api/tutorialgacha/end")["player"]["tutorialStep"].Int(), 1000);
    auto cards = client.Me()["cards"];
    for (auto& card : drawn.Items()) EXPECT_FALSE(Find(cards, "cardId", card["id"].Text()).IsNull());
    EXPECT_EQ(client.Post("api/tutorialgacha/play").Error(), "LIMIT_REACHED");
}

TEST_F(ServerTest, EpisodesOpenOneAfterTheOther) {
    auto client = Player();
    auto stories = [&] { return Find(client.Me()["scenarios"], "id", "story_01")["stories"].Items().size(); };
    EXPECT_EQ(stories(), 1u);
    EXPECT_EQ(client.Post("api/stories/story_01_01/start").status, 200);
    EXPECT_EQ(
        client.Post("api/stories/story_01_01/play", "{'isSkip':true}")["scenarios"].At(0)["stories"].Items().size(),
        2u);
    EXPECT_EQ(stories(), 2u);
}

TEST_F(ServerTest, DecksAndProfilesShowWhatThePlayerOwns) {
    auto client = Player();
    for (int i = 0; i < 3; ++i) client.Post("api/gachas/GACHA_002_D2/play", "{'playCount':1}");
    auto deck =
        client.Post("api/decks/1/auto",
                    "{'name':'Best','fixedLeader':true,'eventBonus':false,'unitId':'','cardTypeId':''}")["deck"];
    EXPECT_EQ(deck["cardId1"].Text(), "card_001");
    auto second = deck["cardId2"].Text();
    EXPECT_EQ((std::atoi(second.substr(5).c_str()) - 1) % 4 >= 2, true) << "an SR is stronger: " << second;

    // A name that is cut must stay a text: a broken letter would spoil the player's saved state.
    deck = client.Post("api/decks/2/auto", "{'name':'a" + Repeat("星", 30) + "'}")["deck"];
    EXPECT_EQ(deck["name"].Text(), "a" + Repeat("星", 19));

    auto reply = client.Send("PUT", "api/profiles",
                             "{'name':'Hana','profile':'Hello!','mainCardId':'card_005','supportCardId':'card_001',"
                             "'titleId2':'title_newcomer','homeCardId2':'card_009'}");
    EXPECT_EQ(reply["player"]["mainCardId"].Text(), "card_005");
    EXPECT_EQ(Find(reply["titles"], "titleId", "title_newcomer")["slot"].Int(), 2);
    EXPECT_EQ(Find(reply["cards"], "cardId", "card_009")["homeSlot"].Int(), 2);
}
