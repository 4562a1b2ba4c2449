// A player's day against the demo server: after each thing done, the game knows the player's state as the
// server has it.
#include "demo/server/Server.h"
#include "game/play/ScriptedFingers.h"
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
#include "game/player/StoryApiService.h"
#include "game/player/SupporterApiService.h"
#include "game/player/TitleApiService.h"
#include "game/player/TutorialApiService.h"
#include "tests/play/PlayTest.h"
#include "tests/player/PlayerTest.h"

using namespace game;

// Each action goes to a demo server held by the fixture, and the state that the game then holds is
// compared with one fetched afresh. A change that the game applied wrongly or only in part thus
// shows up as a difference in text. Enter has to come first, since it logs in and loads the state
// that later steps build on. NewcomerTest takes its cards and supporter from the same server, but
// plays the songs locally with scripted fingers and music moved by hand, to check the ranks that
// come out.
class AgreementTest : public PlayerTest {
  protected:
    // The server's clock stands still at one noon, so what depends on the day, such as daily
    // missions, does not change with the time at which the tests run.
    demo::Server _demo{{.data = _folder / "server", .content = BUILD_DIR "/content", .clock = [] {
                            return DateTime::Local(2026, 5, 13, 12);
                        }}};

    AgreementTest() {
        _demo.Start();
        // Points the game at this server, so it has to happen before the first request.
        RuntimeBuildConfig::Load(_demo.DeploymentFile());
    }
    void Enter() {
        auto& session = Get<SessionService>();
        ASSERT_TRUE(Await(session.StartAsync()));
        ASSERT_TRUE(Await(session.LoginAsync()));
        // Gives the game its first full state. Without it, the first comparison would have nothing
        // complete to start from.
        ASSERT_TRUE(Await(_player.RefreshPlayerAsync()));
    }
    // The whole state but for what only the game or only the server keeps.
    std::string Snapshot() const {
        // A copy, so that emptying the two fields below leaves the game's own state as it was.
        PlayerResponse state = State();
        state.currentSupporter = nullptr;
        state.musicMissions.clear();
        return WriteJsonIndented(state);
    }
    void Agrees(const char* what, Task<bool> task) {
        ASSERT_TRUE(Await(task)) << what;
        // Has to be taken before the refresh, which overwrites what the game worked out from the
        // answer with what the server sends.
        std::string known = Snapshot();
        ASSERT_TRUE(Await(_player.RefreshPlayerAsync()));
        EXPECT_EQ(known, Snapshot()) << what;
    }
};

// One account goes through the whole day in order. A step moved elsewhere may meet other balances,
// and the counts checked around it may no longer hold.
TEST_F(AgreementTest, TheGameKnowsWhatTheServerKnows) {
    Enter();
    auto& tutorial = Get<TutorialApiService>();
    Agrees("name", tutorial.InitNameAsync("Mio"));
    Agrees("first draw", tutorial.PlayTutorialGachaAsync());
    EXPECT_EQ(_player.GainedObjects.size(), 10u);
    Agrees("end of the first draw", tutorial.EndTutorialGachaAsync());
    EXPECT_FALSE(_player.IsInTutorial());

    auto& lives = Get<LiveApiService>();
    _live.musicId = "m001";
    // No song is played here. The record that a play would fill is written by hand, and its score
    // has to come back as the high score after the finish.
    _live.score = 123456, _live.rank = GameRank::A, _live.playMaxCombo = 50, _live.ticketCount = 1;
    ASSERT_TRUE(Await(Get<SupporterApiService>().GetFirstSupportersAsync()));
    uint32_t tickets = _player.GetLiveTicketCount();
    Agrees("start", lives.StartLiveAsync("m001_level_1", 1, 1));
    Agrees("retry", lives.RetryAsync());
    Agrees("continue", lives.ContinueAsync(1000));
    Agrees("finish", lives.FinishLiveAsync());
    // One ticket for the whole run: the retry and the continue in between must not take another.
    EXPECT_EQ(_player.GetLiveTicketCount(), tickets - 1);
    EXPECT_TRUE(lives.IsNewHighScore);
    EXPECT_GT(lives.LastFinishResponse->result.experience.leaderExp, 0);
    EXPECT_EQ(_player.FindMusicRecord("m001", GameLevel::Level_1)->highScore, 123456);

    auto& missions = Get<MissionApiService>();
    ASSERT_TRUE(Await(missions.GetMissionsAsync("daily", true)));
    // Makes sure that something is waiting, or the zero after receiving would prove nothing.
    EXPECT_GT(Get<HomeApiService>().Badge.missions.daily, 0);
    Agrees("missions", missions.ReceiveAllMissionRewardsAsync("daily", true));
    EXPECT_EQ(Get<HomeApiService>().Badge.missions.daily, 0);

    auto& gifts = Get<GiftApiService>();
    ASSERT_TRUE(Await(gifts.GetGiftsAsync(1, false)));
    Agrees("presents", gifts.ReceiveAllGiftsAsync());
    EXPECT_FALSE(_player.GainedObjects.empty());

    auto& bonuses = Get<LoginBonusApiService>();
    ASSERT_TRUE(Await(bonuses.GetLoginBonusesAsync()));
    ASSERT_FALSE(bonuses.LoginBonuses.empty());
    Agrees("login bonus", bonuses.ReceiveLoginBonusAsync(bonuses.LoginBonuses[0]->id));

    auto& draws = Get<GachaApiService>();
    ASSERT_TRUE(Await(draws.GetGachasAsync()));
    // The first answer is lost on its way. The draw is paid and made once all the same.
    _demo.SetFault("drop@api/gachas*1");
    uint64_t orbs = _player.GetItemCount("orb");
    Agrees("draw", draws.PlayGachaAsync("GACHA_002_D2", 1, _player.BuildOrbSpend(500)));
    // A draw paid twice would be 1000 orbs down.
    EXPECT_EQ(_player.GetItemCount("orb"), orbs - 500);
    EXPECT_EQ(_player.GainedObjects.size(), 10u);
    // The lost answer brought up exactly one screen. Taking the log empties it, so the check at
    // the end of the test covers only what came later.
    EXPECT_EQ(std::exchange(_screens.log, {}), std::vector<std::string>{"D01_01_01"});

    auto& cards = Get<CardGrowthApiService>();
    Agrees("training", cards.EnhanceAsync("card_001", {_player.BuildItemCost("ITEM_CARD_EXP_1", 5)}));
    EXPECT_GT(cards.CardAfter->level, cards.CardBefore->level);
    Agrees("skill", cards.EnhanceSkillAsync("card_001", {_player.BuildItemCost("ITEM_SKILL_EXP_1", 5)}));

    auto& orders = Get<CharacterOrderApiService>();
    ASSERT_TRUE(Await(orders.GetOrdersAsync("normal", "c001")));
    Agrees("wishes", orders.ReceiveAllOrdersAsync("normal", "c001"));
    EXPECT_FALSE(orders.ReceivedOrders.empty());

    // Here and in the next step, at throws on an empty list, so an account without voices or
    // stories fails the test instead of reading past the end.
    Agrees("voice",
           Get<CharacterApiService>().PlayCharacterVoiceAsync(State().characterVoices.at(0)->characterVoiceId));
    Agrees("story", Get<StoryApiService>().PlayStoryAsync(State().scenarios.at(0)->stories.at(0)->storyId, false));
    Agrees("deck", Get<DeckApiService>().AutoFormDeckAsync(2, false, true, "", ""));
    Agrees("tickets", Get<LiveTicketApiService>().ExchangeLiveTicketsAsync(2));
    // Starts from the profile as it stands and changes one field, so the others are sent back with
    // their present values.
    auto profile = _player.BuildProfileParam();
    profile.homeCardId2 = "card_001";
    Agrees("profile", _player.UpdateProfileAsync(profile));

    auto& friends = Get<FriendApiService>();
    ASSERT_TRUE(Await(friends.GetFriendsAsync(false)));
    EXPECT_EQ(int(friends.Friends.size()), friends.Status.Get()->friendCount);
    ASSERT_TRUE(Await(friends.SendFriendRequestAsync(90000005)));
    // The request has to appear in the service's own list of pending friends, which is looked at
    // directly.
    EXPECT_EQ(Find(friends.PendingFriends, 90000005u)->friendType, "request");

    auto& rankings = Get<EventRankingApiService>();
    ASSERT_TRUE(Await(rankings.GetMyRankingsAsync()));
    ASSERT_TRUE(Await(Get<NewsApiService>().GetNewsAsync("", 2)));
    EXPECT_EQ(Get<NewsApiService>().NewsPage->currentPage, 2);
    EXPECT_FALSE(Get<NewsApiService>().NewsPage->data.empty());
    EXPECT_TRUE(_screens.log.empty());
}

TEST_F(AgreementTest, AnAutomaticDeckIsTheStrongestThatTheGameKnows) {
    const auto login = _demo.MakeVeteran();  // whose artists' ranks differ
    // Has to come before Enter, so that the login is the veteran's and not a new player's.
    Await(Get<SessionService>().SaveAccount(login.id, login.token));
    Enter();
    ASSERT_TRUE(Await(Get<DeckApiService>().AutoFormDeckAsync(2, false, false, "", "")));
    std::vector<int> powers;
    // The game's own reckoning of every owned card, against which the server's choice is measured.
    for (const auto& card : State().cards) powers.push_back(_player.GetOwnedCardPowerWithBonus(card->cardId));
    std::ranges::sort(powers, std::greater());
    const Deck& deck = *_player.FindDeck(2);
    std::vector<int> formed;
    for (const auto& card : {deck.cardId1, deck.cardId2, deck.cardId3, deck.cardId4})
        formed.push_back(_player.GetOwnedCardPowerWithBonus(card));
    powers.resize(4);
    // Powers are compared and not card ids, so either of two equally strong cards will do. The
    // order counts too: with 900, 800, 800, 700 and 600 owned, the deck has to read 900, 800, 800,
    // 700.
    EXPECT_EQ(formed, powers);
}

TEST_F(AgreementTest, WhatEventsBringCanBeSpent) {
    Enter();
    Agrees("skipped first run", Get<TutorialApiService>().AdvanceStepAsync(1000));
    auto& lives = Get<LiveApiService>();
    // Two finished songs bring in the points and ribbons that the rest of the test checks and
    // spends. The start is not compared on its own; the comparison after the finish covers both.
    for (auto [song, score] : {std::pair("m001", 345678), std::pair("m002", 600000)}) {
        _live.musicId = song, _live.score = score, _live.rank = GameRank::S;
        ASSERT_TRUE(Await(lives.StartLiveAsync(song + std::string("_level_1"), 5, 1)));
        Agrees(song, lives.FinishLiveAsync());
    }

    auto& rankings = Get<EventRankingApiService>();
    ASSERT_TRUE(Await(rankings.GetTopRankingAsync("EVENT_FESTIVAL")));
    EXPECT_EQ(rankings.MyRank.score, State().totalScoreRankings.at(0)->totalPoint);
    // Ranks count from 1 and the list from 0, so rank 3 is looked up at index 2. The player has to
    // be within the list, or at throws.
    EXPECT_EQ(rankings.TopPlayers.at(size_t(rankings.MyRank.rank) - 1)->id, State().player->id);

    auto& shops = Get<ExchangeApiService>();
    uint32_t ribbons = _player.GetItemCount("ITEM_FESTIVAL");
    Agrees("orbs for ribbons", shops.ExchangeAsync("EXCHANGE_DD_0002", 1));
    // The counts are unsigned, so the songs have to have brought at least five ribbons for this
    // difference to make sense.
    EXPECT_EQ(_player.GetItemCount("ITEM_FESTIVAL"), ribbons - 5);
    Agrees("pieces for tickets", shops.ExchangeAsync("EXCHANGE_PIECE_R_0001", 1));

    auto& cards = Get<CardGrowthApiService>();
    Agrees("limit break",
           cards.LimitBreakAsync("card_001", _player.BuildPieceCost("card_001", 10), {_player.BuildGoldCost(2000)}));
    EXPECT_EQ(cards.CardAfter->rank, cards.CardBefore->rank + 1);
    // The limit break costs ten pieces and leaves none, so the card must have had exactly ten
    // after the exchange above.
    EXPECT_EQ(_player.GetPieceCount("card_001"), 0);

    auto& badges = Get<BadgeApiService>();
    // Fetches the badges anew on each call, so both counts come from the server and not from what
    // the game remembers.
    auto waiting = [&] {
        EXPECT_TRUE(Await(badges.GetCharacterBadgesAsync()));
        return std::ranges::find(badges.CharacterBadges, "c001", &CharacterBadge::id)->count;
    };
    int before = waiting();
    Agrees("rank reward", Get<CharacterApiService>().ReceiveRankRewardAsync("c001"));
    EXPECT_EQ(waiting(), before - 1);

    auto& stories = Get<StoryApiService>();
    ASSERT_TRUE(Await(stories.StartStoryAsync("story_event_01")));
    Agrees("event story", stories.PlayStoryAsync("story_event_01", true));
    auto& titles = Get<TitleApiService>();
    ASSERT_TRUE(Await(titles.GetTitlesAsync()));
    EXPECT_TRUE(titles.Titles.at(0)->isNew);
    Agrees("titles", titles.GetTitlesAsync());
    ASSERT_TRUE(Await(Get<ExternalLinkApiService>().GetExternalLinksAsync()));
    EXPECT_FALSE(Get<ExternalLinkApiService>().ExternalLinks.empty());
    ASSERT_TRUE(Await(Get<GachaApiService>().GetGachaRatesAsync("GACHA_002")));
    EXPECT_FALSE(Get<GachaApiService>().RateList.empty());
    EXPECT_TRUE(_screens.log.empty());
}

// Cards, charts and tuning make a score together: these are all the songs, played with a newcomer's deck.
class NewcomerTest : public AgreementTest {
  protected:
    // Adds up the power and skills of the four deck cards, all at level 1, and of the supporter at
    // the levels that come with it. Power is added to what _live already holds, so this should run
    // once per test.
    void TakeDeck() {
        Await(Get<ClientMaster>().LoadAsync());
        ASSERT_TRUE(Await(Get<SupporterApiService>().GetFirstSupportersAsync()));
        const auto add = [&](const std::string& id, int level, int skillLevel) {
            _live.deckPower += _player.GetCardPowerWithBonus(id, level);
            _live.AddCardSkill(Get<MasterSubSystem>(), Get<ClientMaster>(), Get<MasterUtility>(), id, skillLevel, 0);
        };
        for (const std::string& id : _player.GetDeckCardIds(1)) add(id, 1, 1);
        const auto friendly = State().currentSupporter;
        add(friendly->supportCardId, friendly->supportCardLevel, friendly->supportCardSkillLevel);
        ASSERT_EQ(_live.skills.size(), 5u);
    }

    // With fingers of that skill, or so only after the first life has been lost.
    GameRank Play(const std::string& stage, FingerSkill skill, bool failsFirst = false) {
        Object* object;
        {
            BuildScope scope;
            object = &_world.CreateScene(stage).AddRoot("Play");
            object->Add<HandMusic>();
            object->Add<InGameController>();
            // Fingers without skill let the life run out. The game over handler below then gives
            // them the real skill and continues the play.
            object->Add<ScriptedFingers>().skill = failsFirst ? FingerSkill::None : skill;
        }
        HandMusic& music = *object->Get<HandMusic>();
        InGameController& play = *object->Get<InGameController>();
        _world.Step(0.01f);
        play.SkillParameters = _live.skills;
        // Has to come after the caller has set the deck power, since the record is handed over
        // here.
        play.ScoreManager.ApplySessionRecord(_live);
        Await(play.SetupSkill());
        EXPECT_TRUE(Await(play.SetStageData(stage)) && Await(play.StartToPlay(false)));
        play.FinishToIntroduceMusic = true;
        play.OnGameOverEvent.Subscribe([&] {
            object->Get<ScriptedFingers>()->skill = skill;
            play.OnContinue();
        });
        // The hand-moved music does not end by itself, so the play is told here that it has, which
        // lets it go on to the clear.
        play.OnSongPlayedEvent.Subscribe([&] { music.state = MusicPlayerState::PlayEnd; });
        constexpr float frame = 1 / 50.f;
        // The limit of 10000 frames is 200 seconds at 50 frames a second. It keeps a play that
        // never clears from hanging the test; the check after the loop then fails.
        for (int frames = 0; play.State() != InGameState::GameClear && frames < 10000; ++frames) {
            // The music moves only while the play runs, so neither the introduction nor a game
            // over uses up any of the song.
            if (play.State() == InGameState::Play) music.seconds += frame;
            _world.Step(frame);
        }
        EXPECT_EQ(play.State(), InGameState::GameClear);
        // The flag counts as a number here: one continue if the first life was to be lost,
        // otherwise none.
        EXPECT_EQ(play.ContinuedNum(), failsFirst);
        play.ScoreManager.Store(_live);
        object->DestroyNow();
        return _live.rank;
    }
};

// Three songs at four levels make twelve stages, each played four times. The expected ranks tie
// the tuning together: a change to cards, charts or scoring can move any of them.
TEST_F(NewcomerTest, WinTheRankThatTheirPlayDeserves) {
    Enter();
    TakeDeck();
    const int firstPower = _live.deckPower, grownPower = 11700;  // after an evening
    for (const char* song : {"m001", "m002", "m003"})
        for (const char* level : {"easy", "normal", "hard", "extrahard"}) {
            const std::string stage = Join("stages/Stage_", song, "_", level);
            // Set again for each stage, because the previous one ended with the grown power.
            _live.deckPower = firstPower;
            EXPECT_EQ(Play(stage, FingerSkill::Perfect), GameRank::A) << stage << ": " << _live.score;
            // Losing a life has to cost at least one rank. The comparison relies on lower ranks
            // having smaller values.
            EXPECT_LE(Play(stage, FingerSkill::Perfect, true), GameRank::B) << stage << ": " << _live.score;
            _live.deckPower = grownPower;
            EXPECT_EQ(Play(stage, FingerSkill::Perfect), GameRank::S) << stage << ": " << _live.score;
            // The grown deck with less exact fingers gets no further than the first deck played
            // perfectly, so power alone does not win the top rank.
            EXPECT_EQ(Play(stage, FingerSkill::Great), GameRank::A) << stage << ": " << _live.score;
        }
}
