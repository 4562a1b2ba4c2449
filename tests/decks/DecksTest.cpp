// How cards come into a deck, and what the deck is worth then.
#include "game/master/DownloadedMaster.h"
#include "game/master/TextTable.h"
#include "game/menu/decks/CardSwapPreviewModel.h"
#include "game/menu/decks/DeckPowerDetailModel.h"
#include "game/menu/parts/SelectedDeck.h"
#include "tests/app/AppTest.h"

using namespace game;

namespace {

// Cards a to e are worth 10,000 each and s half of it; every artist adds a tenth. In the song a brings 10 % and s 5 %.
constexpr const char* master = R"json({
  "constants": [{"id": "DECK_COUNT", "value": "12"}, {"id": "CHARACTER_TOTAL_BONUS_MAX", "value": "1"}],
  "cards": [
    {"id": "a", "character_id": "x", "unit_id": "u1", "status_base_id": "full"},
    {"id": "b", "character_id": "x", "unit_id": "u3", "status_base_id": "full"},
    {"id": "c", "character_id": "x", "unit_id": "u3", "status_base_id": "full"},
    {"id": "d", "character_id": "x", "unit_id": "u3", "status_base_id": "full"},
    {"id": "e", "character_id": "x", "unit_id": "u3", "status_base_id": "half"},
    {"id": "s", "character_id": "x", "unit_id": "u2", "status_base_id": "half"}],
  "cardStatuses": [{"id": "full", "performance": 10000}, {"id": "half", "performance": 5000}],
  "characters": [{"id": "x", "status_base_id": "born", "status_rank_id": "grown"}],
  "characterStatuses": [{"id": "born", "total_bonus": 0.1}, {"id": "grown"}],
  "events": [{"id": "challenge", "type": "scoreChallenge", "open_at": "2001-01-01T00:00:00Z", "close_at": "2999-01-01T00:00:00Z"}],
  "scoreChallengeMusic": [{"id": "1", "event_id": "challenge", "music_id": "sing", "bonus_id": "first", "bonus_rate": 100},
    {"id": "2", "event_id": "challenge", "music_id": "hum", "bonus_id": "second", "bonus_rate": 50}],
  "scoreChallengeMusicBonuses": [{"group_id": "first", "unit_id": "u1"}, {"group_id": "second", "unit_id": "u2"}]
})json";

class DecksTest : public AppTest {
  protected:
    DeckEditModel& _edit = Get<DeckEditModel>();

    DecksTest() {
        Get<TextTable>().Load();
        Get<MasterSubSystem>().SetDownloadedMaster("1", std::move(*ReadMaster(master, "test")));
        for (const char* id : {"a", "b", "c", "d", "e"}) Own(id, 1);
        Character artist;
        artist.characterId = "x", artist.rank = 1;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::characters, std::make_shared<const Character>(artist));
    }
    void Own(const char* id, int level) {
        Card card;
        card.cardId = id, card.level = level;
        Get<PlayerDataService>().PutRecord(&PlayerResponse::cards, std::make_shared<const Card>(card));
    }
    // "ab--": two places are empty.
    void Save(std::string_view cards) {
        const auto id = [&](size_t place) { return cards[place] == '-' ? "" : std::string(1, cards[place]); };
        Deck deck;
        deck.no = 1, deck.cardId1 = id(0), deck.cardId2 = id(1), deck.cardId3 = id(2), deck.cardId4 = id(3);
        Get<PlayerDataService>().PutRecord(&PlayerResponse::decks, std::make_shared<const Deck>(deck));
        _edit.Load();
    }
    std::string Cards() const {
        std::string cards;
        for (const DeckCardStatus& card : _edit.Cards()) cards += card.cardId.empty() ? "-" : card.cardId;
        return cards;
    }
};

}  // namespace

TEST_F(DecksTest, ACardComesToTheSelectedPlace) {
    constexpr int none = DeckEditModel::NoSlot;
    const struct {
        const char* before;
        int slot;
        const char* card;
        bool asksFirst;
        const char* after;
        int nextSlot;
    } cases[] = {
        {"ab--", 2, "c", false, "abc-", 3},   {"abc-", 3, "d", false, "abcd", none},
        {"a-b-", 3, "c", false, "a-bc", 1},  // round the end
        {"ab--", 2, "a", false, "-ba-", 3},  // from its place in the deck
        {"abcd", 1, "e", true, "aecd", none}, {"ab--", 0, "c", true, "cb--", 2},
        {"abcd", 2, "a", true, "cbad", none},  // they change places
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(std::string(each.before) + " with " + each.card);
        Save(each.before);
        _edit.SelectSlot(each.slot);
        EXPECT_EQ(_edit.Place(each.card), !each.asksFirst);
        if (each.asksFirst) {
            EXPECT_EQ(Cards(), each.before);
            const int promised = _edit.GetPowerWithOffered();
            Get<CardSwapPreviewModel>().Confirm();
            EXPECT_EQ(_edit.GetPower(), promised);
        }
        EXPECT_EQ(Cards(), each.after);
        EXPECT_EQ(_edit.GetSlot(), each.nextSlot);
        EXPECT_EQ(_edit.HasUnsavedChanges(), Cards() != each.before);
    }
}

TEST_F(DecksTest, APreviewTellsTheDecksPowerBeforeAndAfter) {
    Save("abcd");
    _edit.SelectSlot(1);
    _edit.Place("e");
    const CardSwapPreviewModel& preview = Get<CardSwapPreviewModel>();
    EXPECT_EQ(preview.GetCurrent().deckPower, 44'000);
    EXPECT_EQ(preview.GetCurrent().power, 11'000);
    EXPECT_EQ(preview.GetNext().deckPower, 38'500);
    EXPECT_EQ(preview.GetNext().power, 5'500);

    Own("b", 2);  // trained from here
    Get<CardSwapPreviewModel>().Refresh();
    EXPECT_EQ(preview.GetCurrent().card.level, 2);
}

// The supporter and the song count only before a live.
TEST_F(DecksTest, PowerConsistsOfItsParts) {
    Supporter supporter;
    supporter.supportCardId = "s", supporter.supportCardLevel = 1;
    Get<PlayerDataService>().SetCurrentSupporter(std::make_shared<const Supporter>(supporter));
    const std::optional<int> none;
    const struct {
        const char *deck, *song;
        bool isHelped, isLive;
        int total, cards, artists;
        std::optional<int> supporter, songBonus;
    } cases[] = {{"abcd", "sing", true, true, 56'250, 40'000, 4'500, 5'000, 6'750},
                 {"abcd", "sing", false, true, 48'000, 40'000, 4'000, none, 4'000},
                 {"abcd", "sing", false, false, 44'000, 40'000, 4'000, none, none},
                 {"abcd", "shout", true, true, 49'500, 40'000, 4'500, 5'000, none},
                 {"bcd-", "sing", false, true, 33'000, 30'000, 3'000, none, 0},
                 {"----", "", false, false, 0, 0, 0, none, none}};
    for (const auto& each : cases) {
        SCOPED_TRACE(std::string(each.deck) + " for " + each.song);
        Save(each.deck);
        Get<LiveSessionRecord>().musicId = each.song;
        Shared<ChosenDeck>().withSupporter = each.isHelped;
        Shared<ChosenDeck>().withEventBonus = each.isLive;
        const auto parts = Get<DeckPowerDetailModel>().Compute();
        EXPECT_EQ(parts.total, each.total);
        EXPECT_EQ(parts.cards, each.cards);
        EXPECT_EQ(parts.artists, each.artists);
        EXPECT_EQ(parts.supporter, each.supporter);
        EXPECT_EQ(parts.song, each.songBonus);
    }
}
