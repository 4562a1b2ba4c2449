#include "game/menu/account/AccountLinkModel.h"
#include "game/menu/account/AccountTransferModel.h"
#include "game/player/BadgeApiService.h"
#include "game/player/CardGrowthApiService.h"
#include "game/player/CharacterApiService.h"
#include "game/player/CharacterOrderApiService.h"
#include "game/player/DeckApiService.h"
#include "game/player/EventRankingApiService.h"
#include "game/player/ExchangeApiService.h"
#include "game/player/ExternalLinkApiService.h"
#include "game/player/FriendApiService.h"
#include "game/player/GachaApiService.h"
#include "game/player/GiftApiService.h"
#include "game/player/HomeApiService.h"
#include "game/player/LiveApiService.h"
#include "game/player/LiveTicketApiService.h"
#include "game/player/LoginBonusApiService.h"
#include "game/player/NewsApiService.h"
#include "game/player/ResumeApiService.h"
#include "game/player/StoryApiService.h"
#include "game/player/SupporterApiService.h"
#include "game/player/TitleApiService.h"
#include "game/player/TutorialApiService.h"
#include "tests/player/PlayerTest.h"

using namespace game;

template <class Result>
static Task<bool> Succeeds(Task<Result> request) {
    Result result = co_await request;
    co_return result.Succeeded;
}

// Every request as it leaves the game; ' stands for ".
TEST_F(PlayerTest, EveryEndpointIsAskedAsItExpects) {
    auto& cards = Get<CardGrowthApiService>();
    auto& characters = Get<CharacterApiService>();
    auto& decks = Get<DeckApiService>();
    auto& draws = Get<GachaApiService>();
    auto& friends = Get<FriendApiService>();
    auto& gifts = Get<GiftApiService>();
    auto& lives = Get<LiveApiService>();
    auto& missions = Get<MissionApiService>();
    auto& news = Get<NewsApiService>();
    auto& orders = Get<CharacterOrderApiService>();
    auto& rankings = Get<EventRankingApiService>();
    auto& stories = Get<StoryApiService>();
    auto& supporters = Get<SupporterApiService>();
    auto& tutorial = Get<TutorialApiService>();
    auto& session = Get<SessionService>();
    _world.services.Bind<SharedValues>();
    _world.services.Bind<AccountLinkModel>();
    _world.services.Bind<AccountTransferModel>();

    PlayerHas(
        "'properties':{'freeOrb':30,'paidOrb':100},"
        "'items':[{'itemId':'TICKET','count':3},{'itemId':'GOLD','count':9},{'itemId':'COIN','count':7}],"
        "'cards':[{'cardId':'c5','rank':2,'homeSlot':3}],'pieces':[{'cardId':'c5','count':10}],"
        "'titles':[{'titleId':'t1','slot':1}],'decks':[{'no':3,'name':'Stars'},{'no':4}]");
    // What the other requests can't do without.
    Says(
        "{'playId':8,'music':{'musicLevelId':'m-2'},'card':{'cardId':'c5'},'supporter':{'id':5},"
        "'id':7,'token':'secret','accessToken':'open','player':{'id':7},'masterDataUrl':'https://"
        "data.example',"
        "'dlcDataUrl':'https://content.example','authorizeEndpoint':'https://signin.example','playerId':7}");

    _live.musicId = "m";
    _live.gameLevel = GameLevel::Level_2;
    _live.score = 4000, _live.playMaxCombo = 145, _live.rank = GameRank::A, _live.playTime = 61000;
    _live.perfectCount = 150, _live.greatCount = 50;
    _live.ticketCount = 2, _live.ticketPointBonusRate = 0.125, _live.deckBasePower = 10, _live.deckBonusPower = 11;
    _live.songBonusRate = 12, _live.missionBonusRate = 13;
    _live.gameStates = {1, 2};
    const std::string report =
        "{'playId':8,'score':4000,'combo':145,'bonusScore':{'musicBonusScore':0,'missionBonusScore':0},"
        "'judgment':{'perfectCount':150,'greatCount':50,'goodCount':0,'badCount':0,'missCount':0},'playTimes'"
        ":61000";
    const std::string gold = "'items':[{'id':'GOLD','count':{'before':9,'after':4}}]";
    const std::string orbs50 =
        "'useObjects':[{'type':'freeOrb','id':null,'count':{'before':30,'after':0}},"
        "{'type':'paidOrb','id':null,'count':{'before':100,'after':80}}]";

    struct Case {
        std::function<Task<bool>()> act;
        std::string method, path, body;
    };
    const Case cases[] = {
        {[&] { return Get<GameServer>().Call(std::make_shared<Env>()); }, "POST", "env", "{'playerId':0}"},
        {[&] { return session.CreatePlayerIfNeededAsync(); }, "POST", "createplayer", "{}"},
        {[&] { return session.AuthenticateAsync(); }, "POST", "login", "{'id':7,'token':'secret'}"},
        {[&] { return Succeeds(Get<AccountLinkModel>().AuthorizeAsync()); }, "POST", "social/kesta/auth", "{}"},
        {[&] {
             return Succeeds(Get<AccountLinkModel>().LinkAsync({"1", "2", "3"}));
         },
         "POST", "social/kesta/link", "{'sessionId':'1','code':'2','state':'3'}"},
        {[&] {
             return Succeeds(Get<AccountTransferModel>().MigrateAsync({"1", "2", "3"}));
         },
         "POST", "social/kesta/migrate", "{'sessionId':'1','code':'2','state':'3'}"},

        {[&] { return _player.RefreshPlayerAsync(); }, "GET", "players/me"},
        {[&] { return _player.DeletePlayerAsync(); }, "DELETE", "players/me"},
        {[&] { return _player.UpdateProfileAsync(_player.BuildProfileParam()); }, "PUT", "profiles",
         "{'name':'','profile':'','mainCardId':'','supportCardId':'','titleId1':'t1','titleId2':null,'"
         "titleId3':null,"
         "'homeCardId2':null,'homeCardId3':'c5','homeCardId4':null}"},
        {[&] { return Get<ResumeApiService>().ResumeAsync(); }, "GET", "resume"},
        {[&] { return Get<HomeApiService>().GetHomeAsync(); }, "GET", "home"},
        {[&] { return Get<BadgeApiService>().GetCharacterBadgesAsync(); }, "GET", "badges/characters"},
        {[&] { return Get<TitleApiService>().GetTitlesAsync(); }, "GET", "titles"},
        {[&] { return Get<ExternalLinkApiService>().GetExternalLinksAsync(); }, "GET", "externallinks"},
        {[&] { return news.GetNewsAsync("", 1); }, "GET", "news?page=1&max=10"},
        {[&] { return news.GetNewsAsync("event", 2); }, "GET", "news?category=event&page=2&max=10"},

        {[&] { return lives.StartLiveAsync("m-2", 5, 2); }, "POST", "game/play",
         "{'musicLevelId':'m-2','liveTicket':{'before':3,'after':0},'deckNo':2,'supporterId':0,'"
         "supportCardId':null}"},
        {[&] { return lives.ContinueAsync(900); }, "POST", "game/continue",
         "{'playId':8,'freeOrb':{'before':30,'after':0},'paidOrb':{'before':100,'after':80},'playTimes':"
         "900}"},
        {[&] { return lives.RetryAsync(); }, "POST", "game/retry", report + "}"},
        {[&] { return lives.RetireAsync(); }, "POST", "game/retire", report + "}"},
        {[&] { return lives.FinishLiveAsync(); }, "POST", "game/finish",
         report + ",'rank':'A','isFullCombo':true,'isPerfect':false,'continueCount':0,"
                  "'musicMissionTypes':['combo1','combo2','rankC','rankB','rankA'],'gameStates':[1,2,2,12,10,"
                  "11,12,13]}"},
        {[&] { return supporters.GetSupportersAsync(); }, "GET", "supporters"},
        {[&] { return supporters.GetFirstSupportersAsync(); }, "GET", "supporters/first"},

        {[&] { return cards.EnhanceAsync("c5", {_player.BuildGoldCost(5)}); }, "POST", "cards/c5/enhance",
         "{" + gold + "}"},
        {[&] { return cards.EnhanceSkillAsync("c5", {_player.BuildGoldCost(5)}); }, "POST", "cards/c5/enhanceskill",
         "{" + gold + "}"},
        {[&] { return cards.LimitBreakAsync("c5", _player.BuildPieceCost("c5", 4), {_player.BuildGoldCost(5)}); },
         "POST", "cards/c5/limitbreak", "{'rank':3,'pieces':{'before':10,'after':6}," + gold + "}"},
        {[&] {
             return decks.SaveDeckAsync(2, "", {"1", "2", "3", "4", "5"});
         },
         "PUT", "decks/2", "{'name':'Deck 02','cardId1':'1','cardId2':'2','cardId3':'3','cardId4':'4'}"},
        {[&] { return decks.AutoFormDeckAsync(3, true, false, "unit", "cool"); }, "POST", "decks/3/auto",
         "{'name':'Stars','fixedLeader':true,'eventBonus':false,'unitId':'unit','cardTypeId':'cool'}"},
        {[&] { return decks.AutoFormDeckAsync(4, false, true, "", ""); }, "POST", "decks/4/auto",
         "{'name':null,'fixedLeader':false,'eventBonus':true,'unitId':'','cardTypeId':''}"},
        {[&] { return decks.DeleteDeckAsync(12); }, "DELETE", "decks/12"},

        {[&] { return characters.ReceiveRankRewardAsync("a"); }, "POST", "characters/a/rank/recv", "{}"},
        {[&] { return characters.PlayCharacterVoiceAsync("v"); }, "POST", "charactervoices/v/play", "{}"},
        {[&] { return orders.GetOrdersAsync("", "a"); }, "GET", "characterorders"},
        {[&] { return orders.GetOrdersAsync("monthly", ""); }, "GET", "characterorders?category=monthly"},
        {[&] { return orders.GetOrdersAsync("normal", "a"); }, "GET", "characterorders?category=normal&characterId=a"},
        {[&] { return orders.ReceiveOrderAsync("o", "2026-05-01 04:00", "a"); }, "POST",
         "characterorders/o/2026-05-01%2004:00/recv", "{}"},
        {[&] { return orders.ReceiveAllOrdersAsync("normal", "a"); }, "POST", "characters/a/orders/all/recv",
         "{'category':'normal'}"},

        {[&] { return missions.GetMissionsAsync("", true); }, "GET", "missions"},
        {[&] { return missions.GetMissionsAsync("daily", false); }, "GET", "missions?category=daily&isReceived=0"},
        {[&] { return missions.ReceiveMissionRewardAsync("daily5", true); }, "POST", "missions/daily5/recv", "{}"},
        {[&] { return missions.ReceiveAllMissionRewardsAsync("event", true); }, "POST", "missions/all/recv",
         "{'category':'event','characterId':null}"},
        {[&] { return missions.ReportMissionAchievedAsync("video"); }, "POST", "missions/achieved",
         "{'missionId':'video'}"},
        {[&] { return Get<LoginBonusApiService>().GetLoginBonusesAsync(); }, "GET", "loginbonuses"},
        {[&] { return Get<LoginBonusApiService>().ReceiveLoginBonusAsync("b"); }, "POST", "loginbonuses/b/recv",
         "{'id':'b'}"},
        {[&] { return gifts.GetGiftsAsync(3, true); }, "GET", "gifts?page=3&max=20&isReceived=1"},
        {[&] { return gifts.ReceiveGiftAsync(9007199254740993); }, "POST", "gifts/recv", "{'ids':[9007199254740993]}"},

        {[&] { return draws.GetGachasAsync(); }, "GET", "gachas"},
        {[&] { return draws.GetGachaRatesAsync("draw"); }, "GET", "gachas/draw/rate"},
        {[&] { return draws.PlayGachaAsync("way", 1, _player.BuildOrbSpend(50)); }, "POST", "gachas/way/play",
         "{'playCount':1," + orbs50 + "}"},
        {[&] { return draws.PlayGachaAsync("way", 2, _player.BuildItemSpend("COIN", 2)); }, "POST", "gachas/way/play",
         "{'playCount':2,'useObjects':[{'type':'item','id':'COIN','count':{'before':7,'after':5}}]}"},
        {[&] { return Get<ExchangeApiService>().ExchangeAsync("product", 3); }, "POST", "exchange",
         "{'exchangeProductId':'product','exchangeCount':3,'consumeItemCount':{'before':7,'after':1}}"},
        {[&] { return Get<LiveTicketApiService>().ExchangeLiveTicketsAsync(10); }, "POST", "exchangelivetickets",
         "{'count':10," + orbs50 + "}"},

        {[&] { return friends.GetFriendsAsync(false); }, "GET", "friends?category=friend"},
        {[&] { return friends.GetFriendsAsync(true); }, "GET", "friends?category=request,approval"},
        {[&] { return friends.GetFriendProfileAsync(5, true); }, "GET", "friends/5"},
        {[&] { return friends.SendFriendRequestAsync(5); }, "POST", "friends/5/request", "{}"},
        {[&] { return friends.CancelFriendRequestAsync(5); }, "DELETE", "friends/5/request"},
        {[&] { return friends.ApproveFriendRequestAsync(5); }, "POST", "friends/5/approve", "{}"},
        {[&] { return friends.RejectFriendRequestAsync(5); }, "DELETE", "friends/5/approval"},
        {[&] { return friends.RemoveFriendAsync(5); }, "DELETE", "friends/5"},

        {[&] { return tutorial.AdvanceStepAsync(400); }, "POST", "tutorials/400", "{}"},
        {[&] { return tutorial.InitNameAsync("Mio"); }, "POST", "initname", "{'name':'Mio'}"},
        {[&] { return tutorial.ReceiveTutorialCardAsync("c5"); }, "POST", "tutorialcards/c5/recv", "{}"},
        {[&] { return tutorial.PlayTutorialGachaAsync(); }, "POST", "tutorialgacha/play", "{}"},
        {[&] { return tutorial.GetTutorialGachaResultAsync(); }, "GET", "tutorialgacha/result"},
        {[&] { return tutorial.EndTutorialGachaAsync(); }, "POST", "tutorialgacha/end", "{}"},
        {[&] { return stories.StartStoryAsync("s"); }, "POST", "stories/s/start", "{}"},
        {[&] { return stories.PlayStoryAsync("s", true); }, "POST", "stories/s/play", "{'isSkip':true}"},

        {[&] { return rankings.GetTopRankingAsync("e"); }, "GET", "events/e/ranking/top"},
        {[&] { return rankings.GetMyRankingAsync("e"); }, "GET", "events/e/ranking/me"},
        {[&] { return rankings.GetMyRankingsAsync(); }, "GET", "events/rankings/me"},
    };
    for (auto& test : cases) {
        Await(_player.RefreshPlayerAsync());
        lives.PlayId = 8;
        EXPECT_TRUE(Await(test.act())) << test.path;
        auto call = _server.Calls().back();
        std::ranges::replace(call.body, '"', '\'');
        EXPECT_EQ(call.method, test.method) << test.path;
        EXPECT_EQ(call.path, "/api/" + test.path);
        EXPECT_EQ(call.body, test.body) << test.path;
        EXPECT_EQ(_screens.blocks, 0) << test.path;
    }
    EXPECT_TRUE(_screens.log.empty());
}

// What can't succeed is not asked for.
TEST_F(PlayerTest, SomeRequestsAreNeverSent) {
    PlayerHas("'properties':{'freeOrb':20,'paidOrb':20},'decks':[],'currentSupporter':{'id':5}");
    auto& decks = Get<DeckApiService>();
    size_t sent = _server.Calls().size();
    EXPECT_FALSE(Await(Get<LiveApiService>().ContinueAsync(0)));
    EXPECT_FALSE(Await(decks.SaveDeckAsync(1, "", {"1", "2", "3"})));
    for (int no : {-1, 0, 13}) {
        EXPECT_FALSE(Await(decks.SaveDeckAsync(no, "", {"1", "2", "3", "4"})));
        EXPECT_FALSE(Await(decks.AutoFormDeckAsync(no, false, false, "", "")));
        EXPECT_FALSE(Await(decks.DeleteDeckAsync(no)));
    }
    EXPECT_FALSE(Await(Get<GiftApiService>().GetGiftsAsync(0, false)));
    EXPECT_FALSE(Await(Get<GiftApiService>().ReceiveAllGiftsAsync()));
    EXPECT_FALSE(Await(Get<CardGrowthApiService>().LimitBreakAsync("c5", {}, {})));
    _player.SetCurrentSupporter(std::make_shared<Supporter>());
    EXPECT_TRUE(Await(Get<SupporterApiService>().GetFirstSupportersAsync()));
    EXPECT_EQ(_server.Calls().size(), sent);
}

// Errors that a feature explains itself; all others are dealt with in one place.
TEST_F(PlayerTest, FeaturesExplainTheirErrors) {
    PlayerHas("'properties':{'freeOrb':900},'items':[]");
    auto& friends = Get<FriendApiService>();
    auto& lives = Get<LiveApiService>();
    auto& gifts = Get<GiftApiService>();
    struct Case {
        const char* error;
        std::function<Task<bool>()> act;
        const char* dialog;
    };
    const Case cases[] = {
        {"INVALID_PLAYER_NAME", [&] { return _player.UpdateProfileAsync({}); }, "D15_01_03 why"},
        {"INVALID_PLAYER_NAME", [&] { return Get<TutorialApiService>().InitNameAsync("x"); }, "D17_03_04 why"},
        {"GAME_MAINTENANCE", [&] { return lives.StartLiveAsync("m-1", 0, 1); }, "D01_05_08 why"},
        {"OUT_OF_TERM", [&] { return gifts.ReceiveGiftAsync(1); }, "D05_01_01 why"},
        {"OUT_OF_TERM", [&] { return Get<ExchangeApiService>().ExchangeAsync("product", 1); }, "D14_03_01 why"},
        {"OUT_OF_TERM", [&] { return Get<GachaApiService>().PlayGachaAsync("way", 1, {}); }, "D14_03_01 why"},
        {"OUT_OF_TERM", [&] { return Get<GachaApiService>().GetGachaRatesAsync("draw"); }, "D14_03_01 why"},
        {"TARGET_FRIEND_LIMIT", [&] { return friends.SendFriendRequestAsync(5); }, "D06_03_02 why"},
        {"FRIEND_REQUEST_NOT_FOUND", [&] { return friends.ApproveFriendRequestAsync(5); }, "D06_03_03 why"},
        {"NOT_FOUND", [&] { return friends.GetFriendProfileAsync(5, true); }, "D06_03_01 why"},
        {"NOT_FOUND", [&] { return friends.GetFriendProfileAsync(5, false); }, ""},
        {"NO", [&] { return Get<CharacterApiService>().PlayCharacterVoiceAsync("v"); }, ""},
        {"NO", [&] { return Get<ResumeApiService>().ResumeAsync(); }, ""},
    };
    for (auto& test : cases) {
        Refuses(test.error);
        _screens.log.clear();
        EXPECT_FALSE(Await(test.act())) << test.error;
        EXPECT_EQ(_screens.log, *test.dialog ? std::vector<std::string>{test.dialog} : std::vector<std::string>())
            << test.error;
    }
    Refuses("OUT_OF_TERM");
    for (auto& end : {lives.FinishLiveAsync(), lives.RetireAsync(), lives.RetryAsync(), lives.ContinueAsync(0)})
        EXPECT_FALSE(Await(end));
    StepUntil([&] { return _screens.log.back() == "title"; });
    EXPECT_EQ(_screens.log, (std::vector<std::string>{"D50_01_01", "fade", "unload", "title"}));  // once for all
}
