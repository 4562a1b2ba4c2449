// The player who opens screens alone.
#include "tests/demo/Client.h"

namespace {

Client LogIn(demo::Server& server) {
    Client client(server);
    const auto login = server.MakeVeteran();
    client.id = login.id;
    client.token = login.token;
    client.Login();
    return client;
}

std::map<std::string, std::string> Everything(Client& client) {
    std::map<std::string, std::string> all;
    for (auto* path : {"api/players/me", "api/friends?category=friend,request,approval", "api/home", "api/missions",
                       "api/characterorders", "api/gachas", "api/events/EVENT_FESTIVAL/ranking/me"})
        all[path] = engine::WriteJson(client.Get(path).body);
    return all;
}

}  // namespace

TEST_F(ServerTest, TheVeteranIsMadeAnewAndTheSameEachTime) {
    auto client = LogIn(*_server);
    EXPECT_EQ(client.Get("api/home").body["badge"]["friends"].Int(), 0);  // friends for long
    const auto before = Everything(client);
    EXPECT_EQ(client.Post("api/friends/90000004/approve").status, 200);
    EXPECT_EQ(client.Post("api/gachas/GACHA_002_D1/play", "{'playCount':1}").status, 200);
    EXPECT_EQ(client.Post("api/missions/all/recv", "{'category':'daily'}").status, 200);
    auto again = LogIn(*_server);
    for (auto& [path, answer] : Everything(again)) EXPECT_TRUE(answer == before.at(path)) << path;
    EXPECT_EQ(Player().id, client.id + 1);  // the first real player
}

// A deck with a card that the table doesn't give would end every live.
TEST_F(ServerTest, TheVeteranCanPlayAllDecksAndLevels) {
    auto client = LogIn(*_server);
    const auto tickets = std::to_string(client.Owns("ITEM_TICKET_LIVE"));
    const auto play = [&](const std::string& level, int64_t deck) {
        const auto reply =
            client.Post("api/game/play", "{'musicLevelId':'" + level + "','deckNo':" + std::to_string(deck) +
                                             ",'liveTicket':{'before':" + tickets + ",'after':" + tickets + "}}");
        EXPECT_EQ(reply.status, 200) << level << ", deck " << deck << ": " << reply.Error();
    };
    const auto me = client.Me();
    for (auto& deck : me["decks"].Items()) play("m001_level_1", deck["no"].Int());
    const auto master = engine::ReadJson<Json>(*ReadFile(BUILD_DIR "/content/master/master.json"));
    for (auto& level : master["musicLevels"].Items())
        if (level["music_id"].Text() != "MUSIC_TUT_001") play(level["id"].Text(), 1);
}

TEST_F(ServerTest, AnAutomaticDeckFollowsTheWishes) {
    auto client = LogIn(*_server);
    const auto master = engine::ReadJson<Json>(*ReadFile(BUILD_DIR "/content/master/master.json"));
    const struct {
        const char* wishes;
        std::string leader;          // empty: like the others
        const char *column, *value;  // that the others have in common
    } cases[] = {{"'unitId':'u03','fixedLeader':true", "card_040", "unit_id", "u03"},
                 {"'unitId':'u02'", "", "unit_id", "u02"},
                 {"'cardTypeId':'joy'", "", "type", "joy"},
                 {"'cardTypeId':'cool','eventBonus':true", "card_040", "type", "cool"}};  // the festival's own card
    for (const auto& each : cases) {
        SCOPED_TRACE(each.wishes);
        const auto deck = client.Post("api/decks/1/auto", std::string("{'name':'Best',") + each.wishes + "}")["deck"];
        const auto expectCommon = [&](const char* place) {
            EXPECT_EQ(Find(master["cards"], "id", deck[place].Text())[each.column].Text(), each.value) << place;
        };
        if (each.leader.empty()) expectCommon("cardId1");
        else EXPECT_EQ(deck["cardId1"].Text(), each.leader);
        for (const char* place : {"cardId2", "cardId3", "cardId4"}) expectCommon(place);
    }
}
