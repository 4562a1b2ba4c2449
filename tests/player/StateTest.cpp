#include "game/player/CardGrowthApiService.h"
#include "game/player/CharacterOrderApiService.h"
#include "game/player/DeckApiService.h"
#include "game/player/FriendApiService.h"
#include "game/player/GachaApiService.h"
#include "game/player/GiftApiService.h"
#include "game/player/HomeApiService.h"
#include "game/player/LiveApiService.h"
#include "game/player/StoryApiService.h"
#include "game/player/TutorialApiService.h"
#include "game/player/TutorialService.h"
#include "tests/player/PlayerTest.h"

using namespace game;

TEST_F(PlayerTest, AnswersChangeWhatTheyNameAndNothingElse) {
    PlayerHas(
        "'properties':{'freeOrb':30},'characters':[{'characterId':'a','rank':1}],"
        "'cards':[{'cardId':'c5','level':1},{'cardId':'c7','level':7}],"
        "'items':[{'itemId':'GOLD','count':9},{'itemId':'COIN','count':7}],'pieces':[{'cardId':'c5','count':"
        "3}],"
        "'scenarios':[{'id':'chapter','stories':[{'storyId':'story1'}]}]");
    auto oldCard = _player.FindCard("c5");
    int told = 0;
    _player.PlayerState.SubscribeChanges(nullptr, [&](auto&) { ++told; });

    _player.Apply(ReadJson<ResultSet>(R"json({
        "gainedObjects": [{"type": "card", "id": "c9", "count": 1}], "properties": {"freeOrb": 5000000000},
        "characters": [{"characterId": "a", "rank": 2}], "characterVoices": null,
        "cards": [{"cardId": "c5", "level": 2}, null, {"cardId": "c9"}],
        "items": [{"itemId": "COIN", "count": 0}, {"itemId": "NONE", "count": 0}, {"itemId": "NEW", "count": 4000000000}],
        "pieces": [{"cardId": "c5", "count": 0}], "titles": [{"titleId": "t"}],
        "stories": [{"storyId": "story1", "playedCount": 1}, {"storyId": "story2"}, {"storyId": "unknown"}]})json"));

    EXPECT_EQ(told, 1);
    EXPECT_EQ(_player.GainedObjects.at(0).id, "c9");
    EXPECT_EQ(_player.GetOrbCounts().free, 5000000000u);
    EXPECT_EQ(_player.FindCharacter("a")->rank, 2);
    ASSERT_EQ(State().cards.size(), 3u);
    EXPECT_EQ(State().cards[0]->level, 2);  // in its old place
    EXPECT_EQ(State().cards[1]->level, 7);
    EXPECT_EQ(oldCard->level, 1);  // whoever compares before and after holds it
    ASSERT_EQ(State().items.size(), 2u);
    EXPECT_EQ(_player.GetItemCount("GOLD"), 9u);
    EXPECT_EQ(_player.GetItemCount("NEW"), 4000000000u);
    EXPECT_TRUE(State().pieces.empty());
    ASSERT_EQ(State().scenarios.size(), 1u);
    ASSERT_EQ(State().scenarios[0]->stories.size(), 2u);
    EXPECT_EQ(State().scenarios[0]->stories[0]->playedCount, 1);

    _player.Apply({});
    EXPECT_TRUE(_player.GainedObjects.empty());
    EXPECT_EQ(_player.GetOrbCounts().free, 5000000000u);
}

TEST_F(PlayerTest, TrainingTellsWhatACardWasBefore) {
    PlayerHas("'cards':[{'cardId':'c5','level':2}]");
    auto& growth = Get<CardGrowthApiService>();
    for (const auto& [card, before] : {std::pair("c5", 2), {"c7", Card().level}}) {  // the second one is new
        Says(Join("{'card':{'cardId':'", card, "','level':9}}"));
        EXPECT_TRUE(Await(growth.EnhanceAsync(card, {})));
        ASSERT_TRUE(growth.CardBefore) << card;
        EXPECT_EQ(growth.CardBefore->level, before);
        EXPECT_EQ(_player.FindCard(card)->level, 9);
    }
}

TEST_F(PlayerTest, RulesOfSongsPowerAndPayment) {
    PlayerHas(
        "'properties':{'freeOrb':30,'paidOrb':100},'items':[{'itemId':'COIN','count':7}],"
        "'characters':[{'characterId':'a','rank':1}],"
        "'music':[{'musicLevelId':'m-2','clearedCount':1,'highScore':5000,'maxCombo':140,'bestRank':'A'},"
        "{'musicLevelId':'m-1','bestRank':'C','perfectCount':1}]");
    EXPECT_FALSE(_player.IsMusicLevelLocked("m", GameLevel::Level_1));  // the first is open whatever its row says
    EXPECT_FALSE(_player.IsMusicLevelLocked("m", GameLevel::Level_3));
    _player.PutRecord(&PlayerResponse::music,
                      ReadJson<RecordPtr<Music>>(R"({"musicLevelId":"m-2","clearedCount":1,"highScore":4999})"));
    EXPECT_TRUE(_player.IsMusicLevelLocked("m", GameLevel::Level_3));
    EXPECT_EQ(_player.GetBestRank("m"), 1);
    EXPECT_EQ(_player.GetComboRank("m", GameLevel::Level_1), 4);
    EXPECT_EQ(_player.GetComboRank("m", GameLevel::Level_3), 0);

    EXPECT_EQ(_player.GetCardPowerWithBonus("c5", 1), 5 + 2);  // half of 5, and halves go to the even number
    EXPECT_EQ(_player.GetCardPowerWithBonus("c7", 1), 7 + 4);
    EXPECT_EQ(_player.GetCardPowerWithBonus("c9", 1), 7);  // an artist that the player hasn't met

    EXPECT_EQ(_player.GetItemCount("orb"), 130u);
    EXPECT_EQ(_player.BuildOrbSpend(20).at(1).count.Difference(), 0u);
    EXPECT_TRUE(_player.BuildOrbSpend(131).empty());
    EXPECT_TRUE(_player.BuildItemSpend("COIN", 8).empty());
    EXPECT_EQ(_player.BuildItemSpend("COIN", 7).size(), 1u) << "the last one, too";
    EXPECT_TRUE(_player.BuildPaidOrbSpend(101).empty());
    EXPECT_EQ(_player.BuildPaidOrbSpend(100).at(0).count.after, 0u);
}

TEST_F(PlayerTest, AFinishedLiveKeepsWhatWasBeforeIt) {
    PlayerHas(
        "'cards':[{'cardId':'c5','level':1}],'music':[{'musicLevelId':'m-1','highScore':900,'bestRank':'B'}"
        "]");
    auto& lives = Get<LiveApiService>();
    Says("{'playId':18446744073709551615,'supporter':{'id':5,'supportCardId':'c7'}}");
    ASSERT_TRUE(Await(lives.StartLiveAsync("m-1", 0, 3)));
    EXPECT_EQ(lives.PlayId, UINT64_MAX);
    EXPECT_EQ(State().lastPlayed->deckNo, 3);

    _live.gameStates = {1};
    Says(
        "{'music':{'musicLevelId':'m-1','highScore':900},'unlockedMusic':{'musicLevelId':'m-3'},"
        "'cards':[{'cardId':'c5','level':4}],'musicMissionGainedObjects':[{'type':'item','id':'GOLD','count':"
        "5}],"
        "'eventGainedObjects':{'eventId':'e','gainedObjects':[{'type':'title','id':'t','count':1}]}}");
    ASSERT_TRUE(Await(lives.FinishLiveAsync()));
    EXPECT_EQ(_live.gameStates, std::vector{1});  // a finish that is sent again reports the same
    EXPECT_EQ(lives.CardsBeforeFinish.at(0)->level, 1);
    EXPECT_EQ(_player.FindCard("c5")->level, 4);
    EXPECT_EQ(lives.FinishSupporter.id, 5u);
    EXPECT_EQ(State().currentSupporter, nullptr);
    EXPECT_FALSE(lives.IsNewHighScore);  // the same score again
    EXPECT_EQ(lives.PreviousBestRank, "B");
    EXPECT_TRUE(_player.FindMusicRecordByLevelId("m-3"));
    EXPECT_EQ(_player.GainedObjects.at(0).id, "GOLD");
    lives.ApplyEventGainedObjects();
    EXPECT_EQ(_player.GainedObjects.at(0).id, "t");
    EXPECT_EQ(lives.LastFinishResponse->musicMissionGainedObjects.at(0).id, "GOLD");

    // An answer without the song's record can't be shown: the game asks again instead.
    Says("{}");
    _screens.onDialog = [&](auto) { Says("{'music':{'musicLevelId':'m-2'}}"); };
    ASSERT_TRUE(Await(lives.FinishLiveAsync()));
    EXPECT_EQ(_screens.log, std::vector<std::string>{"D01_01_01"});
    EXPECT_TRUE(lives.IsNewHighScore);
    EXPECT_EQ(lives.PreviousBestRank, "");
}

TEST_F(PlayerTest, ALiveIsReportedThoughItsGameHasEnded) {
    auto& lives = Get<LiveApiService>();
    const auto report = [] { return PlayerPrefsKeys::GetString(PlayerPrefsKeys::INGAME_REPORT); };
    lives.PlayId = 8;
    _live.score = 900;
    Says("{'music':{'musicLevelId':'m-1'}}");
    const Task<bool> finish = lives.FinishLiveAsync();
    const std::string kept = report();  // what the next start finds when the game ends here
    ASSERT_TRUE(Await(finish));
    EXPECT_EQ(report(), "");

    for (const bool isKnown : {false, true}) {  // the server may have got the first report
        if (isKnown) Refuses("NO");
        PlayerPrefsKeys::SetString(PlayerPrefsKeys::INGAME_REPORT, kept);
        Await(lives.FinishInterruptedLiveAsync());
        const auto calls = _server.Calls();
        EXPECT_EQ(calls.back().body, calls.front().body);
        EXPECT_EQ(report(), "");
        Await(lives.FinishInterruptedLiveAsync());
        EXPECT_EQ(_server.Calls().size(), calls.size());
    }
    EXPECT_TRUE(_screens.log.empty());

    Refuses("BUSY");
    PlayerPrefsKeys::SetString(PlayerPrefsKeys::INGAME_REPORT, kept);
    _screens.onDialog = [&](auto) {
        EXPECT_EQ(report(), kept) << "a busy server gets it later";
        Says("{'music':{'musicLevelId':'m-1'}}");
    };
    Await(lives.FinishInterruptedLiveAsync());
    EXPECT_EQ(_screens.log.size(), 1u);
    EXPECT_EQ(report(), "");
}

TEST_F(PlayerTest, AnEpisodeIsReportedAgainWhenTheServerDidNotAnswer) {
    auto& stories = Get<StoryApiService>();
    const auto kept = [] { return PlayerPrefsKeys::GetStringList(PlayerPrefsKeys::MENU_READ_STORIES); };
    Says("{'scenarios':[{'id':'s1','stories':[{'storyId':'e1','playedCount':1},{'storyId':'e2'}]}]}");
    const Task<bool> play = stories.PlayStoryAsync("e1", true);
    const auto unanswered = kept();  // what the next start finds when the game ends here
    ASSERT_TRUE(Await(play));
    EXPECT_TRUE(kept().empty());
    EXPECT_EQ(State().scenarios.at(0)->stories.size(), 2u);

    Refuses("NO");  // the session may have expired: the next one tries again
    EXPECT_FALSE(Await(stories.PlayStoryAsync("e1", true)));
    EXPECT_EQ(kept(), unanswered);
    _screens.log.clear();

    for (const bool isRefused : {true, false}) {
        if (!isRefused) Says("{}");
        PlayerPrefsKeys::SetStringList(PlayerPrefsKeys::MENU_READ_STORIES, unanswered);
        Await(stories.PlayInterruptedStoriesAsync());
        EXPECT_EQ(_server.Calls().back().body, _server.Calls().front().body);
        EXPECT_TRUE(kept().empty());
    }
    EXPECT_TRUE(_screens.log.empty());
}

TEST_F(PlayerTest, TheSupportCardFollowsTheFirstDeck) {
    PlayerHas("'decks':[]");
    auto& decks = Get<DeckApiService>();
    auto supportCard = [&] { return State().player->supportCardId; };
    Says("{'deck':{'no':1,'cardId1':'c5'}}");
    ASSERT_TRUE(Await(decks.SaveDeckAsync(1, "", {"c5", "2", "3", "4"})));
    EXPECT_EQ(supportCard(), "c5");
    Says("{'deck':{'no':2,'cardId1':'c7'}}");
    ASSERT_TRUE(Await(decks.AutoFormDeckAsync(2, false, false, "", "")));
    EXPECT_EQ(supportCard(), "c5");
    Says("{}");
    ASSERT_TRUE(Await(decks.AutoFormDeckAsync(1, false, false, "", "")));
    EXPECT_EQ(supportCard(), "c5");
    EXPECT_EQ(State().decks.size(), 2u);
    ASSERT_TRUE(Await(decks.DeleteDeckAsync(2)));
    EXPECT_EQ(_player.FindDeck(2), nullptr);
}

TEST_F(PlayerTest, MissionsAndOrdersFollowTheirRewards) {
    auto& missions = Get<MissionApiService>();
    auto& badge = Get<HomeApiService>().Badge;
    Says(
        "{'missions':[{'missionId':'daily5','progress':5,'playerId':9007199254740993},"
        "{'missionId':'unknown','progress':99}]}");
    ASSERT_TRUE(Await(missions.GetMissionsAsync("daily", false)));
    EXPECT_EQ(badge.missions.daily, 1);
    int shown = -1;
    Get<HomeApiService>().BadgeChanged.Subscribe([&] { shown = badge.missions.daily; });
    Says(
        "{'missions':[{'missionId':'daily5','progress':5,'receivedAt':'now'},{'missionId':'other','"
        "receivedAt':'now'}]}");
    ASSERT_TRUE(Await(missions.ReceiveMissionRewardAsync("daily5", false)));
    EXPECT_EQ(missions.Missions.size(), 1u);
    EXPECT_EQ(shown, 0);
    ASSERT_TRUE(Await(missions.ReceiveMissionRewardAsync("daily5", true)));
    EXPECT_EQ(missions.Missions.size(), 3u);
    EXPECT_EQ(Events(), std::vector<std::string>{"af_mission mission_id=daily5"});

    DeviceCalls::Clear();
    auto& orders = Get<CharacterOrderApiService>();
    PlayerHas("'characters':[{'characterId':'a','exp':1}]");
    Says(
        "{'characterOrders':[{'characterOrderId':'o','date':'May','receivedProgress':1},{'characterOrderId':'"
        "o','date':'June'}]}");
    ASSERT_TRUE(Await(orders.GetOrdersAsync("normal", "a")));
    Says(
        "{'characterOrders':[{'characterOrderId':'o','date':'May','receivedProgress':3},{'characterOrderId':'"
        "new','date':'May'}],"
        "'characters':[{'characterId':'a','exp':2}]}");
    ASSERT_TRUE(Await(orders.ReceiveOrderAsync("o", "May", "a")));
    EXPECT_EQ(orders.Orders.size(), 3u);
    EXPECT_EQ(orders.CharacterBefore->exp, 1u);
    Says("{}");
    ASSERT_TRUE(Await(orders.ReceiveAllOrdersAsync("normal", "a")));
    EXPECT_EQ(orders.Orders.size(), 3u);
    EXPECT_TRUE(orders.ReceivedOrders.empty());
    EXPECT_EQ(Events(), std::vector<std::string>{"af_mission mission_id=o"});
}

TEST_F(PlayerTest, FriendListsFollowTheRelations) {
    auto& friends = Get<FriendApiService>();
    auto counted = [&] { return friends.Status.Get()->friendCount; };
    Says("{'friends':[{'id':1},{'id':2}],'status':{'friendCount':2}}");
    ASSERT_TRUE(Await(friends.GetFriendsAsync(false)));
    Says(
        "{'friends':[{'id':3,'friendType':'approval'},{'id':4,'friendType':'request'},"
        "{'id':5,'friendType':'approval'},{'id':6,'friendType':'approval'}],"
        "'status':{'friendCount':2,'approvalCount':3}}");
    ASSERT_TRUE(Await(friends.GetFriendsAsync(true)));

    Says("{'friend':{'id':3,'friendType':'friend'}}");
    ASSERT_TRUE(Await(friends.ApproveFriendRequestAsync(3)));
    Says("{}");  // it doesn't say who
    ASSERT_TRUE(Await(friends.ApproveFriendRequestAsync(6)));
    EXPECT_EQ(friends.PendingFriends.size(), 2u);
    EXPECT_EQ(friends.Friends.size(), 3u);
    EXPECT_EQ(counted(), 3);
    EXPECT_EQ(friends.Status.Get()->approvalCount, 1);
    ASSERT_TRUE(Await(friends.RejectFriendRequestAsync(5)));
    EXPECT_EQ(friends.Status.Get()->approvalCount, 0);

    auto supporter = std::make_shared<Supporter>();
    supporter->id = 1;
    _player.SetCurrentSupporter(supporter);
    ASSERT_TRUE(Await(friends.RemoveFriendAsync(2)));
    EXPECT_TRUE(State().currentSupporter);
    ASSERT_TRUE(Await(friends.RemoveFriendAsync(1)));
    EXPECT_FALSE(State().currentSupporter);
    EXPECT_EQ(counted(), 1);

    Says("{'beforeFriendType':'friend'}");
    ASSERT_TRUE(Await(friends.CancelFriendRequestAsync(4)));
    EXPECT_TRUE(friends.PendingFriends.empty());
    EXPECT_EQ(_screens.log, std::vector<std::string>{"D06_01_03"});
}

TEST_F(PlayerTest, PresentsLeaveTheirPage) {
    auto& gifts = Get<GiftApiService>();
    Says("{'total':45,'data':[{'logId':1},{'logId':2},{'logId':3}]}");
    ASSERT_TRUE(Await(gifts.GetGiftsAsync(1, false)));
    Says("{'gainedObjects':[{'type':'freeOrb','count':5}]}");
    ASSERT_TRUE(Await(gifts.ReceiveGiftsAsync({1, 3, 99})));
    EXPECT_EQ(gifts.GiftPage->data.size(), 1u);
    EXPECT_EQ(_player.GainedObjects.size(), 1u);
    Refuses("OUT_OF_TERM");
    EXPECT_FALSE(Await(gifts.ReceiveAllGiftsAsync()));
    EXPECT_EQ(gifts.GiftPage->data.size(), 1u);
    EXPECT_TRUE(_player.GainedObjects.empty());  // the last ones are not shown again
}

TEST_F(PlayerTest, TheFirstRunReportsEachStepOnce) {
    auto& steps = Get<TutorialService>();
    const std::pair<int, int> next[] = {{0, 300},   {200, 300},  {300, 400},  {450, 600},
                                        {800, 900}, {900, 1000}, {1000, 1000}};
    for (auto [step, following] : next) EXPECT_EQ(steps.GetNextTutorialStep(step), following) << step;
    EXPECT_EQ(steps.GetResumeScene(), "M17_03");

    Says("{}");
    ASSERT_TRUE(Await(steps.AdvanceTutorialStep(500)));
    EXPECT_EQ(steps.GetResumeScene(), "G91_02");
    EXPECT_TRUE(_player.IsInTutorial());
    ASSERT_TRUE(Await(steps.AdvanceTutorialStep(400)));
    EXPECT_EQ(_server.Calls().size(), 1u);

    auto& tutorial = Get<TutorialApiService>();
    Says("{'player':{'tutorialStep':900},'gachaPlayCount':3,'gachaResult':[{'type':'card','id':'c5'}]}");
    ASSERT_TRUE(Await(tutorial.PlayTutorialGachaAsync()));
    Says("{'player':{'tutorialStep':1000},'cards':[{'cardId':'c5'}]}");
    ASSERT_TRUE(Await(tutorial.EndTutorialGachaAsync()));
    EXPECT_EQ(_player.GainedObjects.at(0).id, "c5");
    EXPECT_EQ(steps.GetResumeScene(), SceneId::None);
    auto event = [](std::string step, std::string count) {
        return "af_tutorial step=" + step + " gacha_count=" + count + " graphic_quality=L favorite_character_id=";
    };
    EXPECT_EQ(Events(), (std::vector{event("500", "0"), event("900", "0"), event("1000", "3")}));
}
