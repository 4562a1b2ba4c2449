// From the first contact to a player who is logged in.
#include "demo/server/Gifts.h"
#include "demo/server/Maintenance.h"
#include "demo/server/People.h"
#include "demo/server/Progress.h"
#include "demo/server/Rankings.h"
#include "demo/server/Routes.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

struct Welcome {
    const char* type;
    const char* id;
    int count;
    const char* message;
};
constexpr Welcome welcomeGifts[] = {
    {"freeOrb", "", 500, "Welcome to Vantrel! Have a first draw on us."},
    {"item", "ITEM_CARD_EXP_3", 2, "For your favourite artist's first lessons."},
    {"item", "ITEM_GOLD", 10000, "Every star needs a little pocket money."},
};

// Also those who came to the game after the player.
void MeetArtists(Account& player) {
    for (auto& artist : player.world.characters) FindOrAdd(player.characters, &Character::characterId, artist.id);
    for (auto& voice : player.world.characterVoices)
        if (voice.comes_with == "start") FindOrAdd(player.characterVoices, &CharacterVoice::characterVoiceId, voice.id);
}

void GiveStartingKit(Account& player) {
    MeetArtists(player);
    for (auto& reward : player.world.start) player.Gain(reward);
    player.TakeGained();
    Deck deck{.no = 1};
    std::string* slots[] = {&deck.cardId1, &deck.cardId2, &deck.cardId3, &deck.cardId4};
    for (size_t i = 0; i < std::size(slots) && i < player.cards.size(); ++i) *slots[i] = player.cards[i].cardId;
    player.player.mainCardId = player.player.supportCardId = deck.cardId1;
    player.decks.push_back(deck);
    player.lastPlayed.deckNo = 1;
}

// The game may have got new ones since the player came.
void GiveFirstStories(Account& player) {
    for (auto& reward : player.world.start)
        if (reward.type == "story" && !player.HasStory(reward.object_id)) player.Gain(reward);
    player.TakeGained();
}

void RefillTickets(Account& player) {
    auto& world = player.world;
    auto id = world.Text("ITEM_ID_LIVE_TICKET");
    int owned = int(player.ItemCount(id)), most = world.Number("LIVE_TICKET_DAILY_RECOVERY_MAX");
    player.Gain("item", id, std::min(world.Number("LIVE_TICKET_DAILY_RECOVERY_COUNT"), most - owned));
    player.TakeGained();
}

// All can be traded anew each month, but for titles: nobody needs one twice.
void OpenExchanges(Account& player) {
    std::erase_if(player.exchangeProducts, [&](auto& traded) {
        auto* product =
            FindBy(player.world.exchangeProducts, &ProductRow::exchange_product_id, traded.exchangeProductId);
        return !product || product->type != "title";
    });
}

// What happens at the first login of a day.
void BeginDay(Call& call) {
    auto& player = call.Player();
    ++player.player.totalLoginDays;
    ForgetPastEvents(player);
    const std::string today = GameDay(call.now), before = std::exchange(player.countedDay, today);
    if (before.substr(0, 7) != today.substr(0, 7)) OpenExchanges(player);
    RefillTickets(player);
    CountMissions(player, "login", 1);
    LetComputerPlayersAnswer(call);
    SendRankingRewards(call);
    // Nobody sends those messages again.
    call.database.Run("DELETE FROM answers WHERE made_at < ?", (call.now - 48h).ToIso());
    call.database.Run("DELETE FROM sessions WHERE day < ? AND player NOT IN (SELECT id FROM players)",
                      GameDay(call.now - 48h));
}

}  // namespace

void Env(Call& call) {
    call.answer.Add("environment", "demo")
        .Add("clientVersion", call.appVersion)
        .Add("masterVersionId", call.world.version)
        .Add("masterDataUrl", call.address + "/master/" + call.world.version + ".json")
        .Add("dlcVersionId", call.contentVersion)
        .Add("dlcDataUrl", call.address + "/content")
        .Add("webviewUrl", call.address + "/web/")
        .Add("movieUrl", call.address + "/movies/")
        .Add("maintenance", FindMaintenance(call));
}

void CreatePlayer(Call& call) {
    // The answer holds the player's token, so it isn't stored; the same message finds the same player again.
    if (call.message.empty()) throw Refusal{"BAD_REQUEST"};
    auto made = call.database.Run("SELECT id, token_version FROM players WHERE made_by = ?", call.message);
    if (made.empty()) {
        // Numbers come again when a backup takes the place of a newer database; tokens must not.
        made = call.database.Run(
            "INSERT INTO players(save, made_by, token_version) VALUES('{}', ?, random() >> 32) "
            "RETURNING id, token_version",
            call.message);
        Save save;
        save.player = {.id = call.database.LastId(),
                       .name = call.world.Text("PLAYER_NAME_DEFAULT"),
                       .profile = "Nice to meet you!",
                       .createdAt = call.now.ToIso()};
        call.player = std::make_unique<Account>(call.world, save, call.now);
        GiveStartingKit(call.Player());
        MeetComputerPlayers(call);
        for (auto& gift : welcomeGifts)
            SendGift(call, call.Player().Id(), gift.type, gift.id, gift.count, gift.message);
    }
    const auto id = uint64_t(made[0].Int(0));
    call.answer.Add("id", id).Add("token", call.keys.PlayerToken(id, made[0].Int(1)));
}

void Login(Call& call) {
    auto id = call.body["id"].UInt();
    auto rows = call.database.Run("SELECT token_version FROM players WHERE id = ?", id);
    if (rows.empty() || !SameSecret(call.keys.PlayerToken(id, rows[0].Int(0)), call.body["token"].Text()))
        throw Refusal{"UNKNOWN_PLAYER"};

    call.player = std::make_unique<Account>(call.world, *LoadSave(call.database, id), call.now);
    auto& player = call.Player();
    auto today = GameDay(call.now);
    MeetArtists(player);
    GiveFirstStories(player);
    const auto last = DateTime::Parse(player.player.lastLogin);
    if (player.countedDay.empty() && last) player.countedDay = GameDayThere(*last);  // a save from before
    if (BeginsAnew(today, player.countedDay, call.now)) BeginDay(call);
    player.player.lastLogin = call.now.ToIso();

    auto token = ToHex(RandomBytes(32));
    call.database.Run("DELETE FROM sessions WHERE player = ?", id);
    call.database.Run("INSERT INTO sessions VALUES(?, ?, ?)", ToHex(Sha256(token)), id, today);

    Json summary;
    summary["id"] = id;
    summary["name"] = player.player.name;
    summary["lastLogin"] = player.player.lastLogin;
    summary["totalLoginDays"] = player.player.totalLoginDays;
    summary["tutorialStep"] = std::to_string(player.player.tutorialStep);
    summary["createdAt"] = player.player.createdAt;
    call.answer.Add("accessToken", token)
        .Add("player", summary)
        .Add("banStatus", call.Strike("caution") ? "caution" : "");
}

void Resume(Call&) {}

void GetPlayer(Call& call) {
    PlayerState state = call.Player();
    std::erase_if(state.items, [](auto& item) { return item.count == 0; });
    std::erase_if(state.pieces, [](auto& piece) { return piece.count == 0; });
    call.answer.Set(state);
}

void DeletePlayer(Call& call) {
    ForgetPlayer(call.database, call.Player().Id());
    call.player.reset();
}

}  // namespace demo
