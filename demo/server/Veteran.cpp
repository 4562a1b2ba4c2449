#include "demo/server/Veteran.h"

#include "demo/server/Draws.h"
#include "demo/server/Gifts.h"
#include "demo/server/Lives.h"
#include "demo/server/People.h"
#include "demo/server/Progress.h"
#include "demo/server/Rankings.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

constexpr auto day = 24h;

// A card or skill in the middle of a level, or at the end of the last one.
int ExpWithin(const std::vector<CurveRow>& curves, std::string_view group, int level) {
    return (ExpFor(curves, group, level) + std::max(ExpFor(curves, group, level), ExpFor(curves, group, level + 1))) /
           2;
}

void GiveCards(Account& player) {
    auto& world = player.world;
    auto got = player.now - world.veteranCards.size() * day;
    for (auto& row : world.veteranCards) {
        player.Gain("card", row.card_id, 1);
        auto& card = player.cards.back();
        auto& rules = *world.cards.Find(row.card_id);
        card.rank = row.rank;
        player.AddCardExp(card, ExpWithin(world.cardLevels, rules.level_id, row.level));
        card.skillLevel = row.skill_level;
        card.skillExp = ExpWithin(world.skillLevels, rules.skill_level_id, row.skill_level);
        card.homeSlot = row.home_slot;
        card.createdAt = (got = got + day).ToIso();
    }
    for (auto& row : world.veteranDecks)
        player.decks.push_back({row.no, row.card_1, row.card_2, row.card_3, row.card_4, row.name});
    player.lastPlayed.deckNo = 1;
}

void GiveThings(Account& player) {
    for (auto& row : player.world.veteranOwns) player.Gain(row);
    for (size_t i = 0; i < std::min<size_t>(3, player.titles.size()); ++i)
        player.titles[i].slot = int(i) + 1, player.titles[i].isNew = false;
    for (auto& scenario : player.scenarios)
        for (auto& story : scenario.stories) story.playedCount = &story != &scenario.stories.back();
    for (auto& row : player.world.veteranTrades)
        player.exchangeProducts.push_back({row.exchange_product_id, row.step, row.count});
    for (auto& row : player.world.veteranDraws)
        CountOf(player, *player.world.gachaDetails.Find(row.detail_id)).count = row.count;
}

void GiveRecords(Account& player) {
    for (auto& row : player.world.veteranMusic) {
        auto& level = *player.world.musicLevels.Find(row.level_id);
        const Result best{.rank = row.rank, .score = row.score, .combo = level.max_combo * row.combo / 100};
        auto& record = RecordResult(player, level, best);
        record.playedCount = record.clearedCount = row.plays;
        record.fullComboCount = row.full_combos;
        record.perfectCount = row.all_perfects;
        PaySongMissions(player, level, best);
    }
}

void MeetArtists(Account& player) {
    for (auto& voice : player.world.characterVoices)
        if (voice.comes_with == "start") player.Gain("characterVoice", voice.id, 1);
    for (auto& row : player.world.veteranArtists) {
        player.AddCharacterExp(row.character_id, row.exp);
        const std::pair<const char*, int> counted[] = {
            {"live", row.live}, {"rank", row.rank}, {"train", row.train}, {"voice", row.voice}};
        for (auto& [what, count] : counted) CountOrders(player, what, row.character_id, count);
        if (row.paid) PayOrders(player, "", row.character_id);
        auto& artist = *FindBy(player.characters, &Character::characterId, row.character_id);
        artist.lastRewardRank = std::min(row.rewarded, artist.rank);
        for (auto& reward : player.world.characterRankRewards)
            if (reward.group_id == player.world.characters.Find(row.character_id)->rank_reward_id &&
                reward.rank <= artist.lastRewardRank)
                player.Gain(reward);
    }
}

void DoMissions(Account& player) {
    OpenMissions(player, "");
    for (auto& row : player.world.veteranMissions) {
        auto* mission = FindBy(player.missions, &Mission::missionId, row.mission_id);
        if (!mission) continue;  // over for somebody who came long ago
        mission->progress = row.progress;
        mission->progressedAt = player.now.ToIso();
        if (row.received) mission->receivedAt = player.now.ToIso();
    }
}

void PlayEvents(Call& call, const VeteranRow& row) {
    auto& player = call.Player();
    if (auto* festival = OpenEvent(call.world, "totalScoreRanking", call.now)) {
        player.totalScoreRankings.push_back({festival->id, uint64_t(row.festival_points), festival->open_at});
        AddFestivalPoints(call, *festival, uint64_t(row.festival_points));
    }
    if (auto* challenge = OpenEvent(call.world, "scoreChallenge", call.now))
        for (auto& song : call.world.scoreChallengeMusic)
            if (song.event_id == challenge->id)
                player.scoreChallengeMusic.push_back(
                    {challenge->id, song.music_id, row.challenge_score, challenge->open_at});
}

void FillPresentBox(Call& call) {
    const auto today = call.now;
    for (auto& row : call.world.veteranGifts) {
        call.now = today - row.days * day;
        SendGift(call, veteranId, row.type, row.object_id, row.count, row.message);
        if (row.received)
            call.database.Run("UPDATE gifts SET received_at = ? WHERE id = ?", (call.now + day).ToIso(),
                              call.database.LastId());
    }
    call.now = today;
}

}  // namespace

void MakeVeteran(Call& call) {
    auto& row = call.world.veteran.at(0);
    ForgetPlayer(call.database, veteranId);
    Save save;
    save.player = {.id = veteranId,
                   .name = row.name,
                   .lastLogin = call.now.ToIso(),
                   .totalLoginDays = row.days,
                   .tutorialStep = 1000,
                   .profile = row.profile,
                   .mainCardId = row.main_card,
                   .supportCardId = row.support_card,
                   .createdAt = (call.now - row.days * day).ToIso()};
    save.loginBonuses = {{"BONUS_DAILY", GameDay(call.now - day), row.bonus_days}};
    call.player = std::make_unique<Account>(call.world, save, call.now);
    auto& player = call.Player();
    GiveCards(player);
    GiveThings(player);
    const std::vector<Item> items = player.items;
    const Properties properties = player.properties;
    GiveRecords(player);
    MeetArtists(player);
    player.items = items, player.properties = properties;  // the table counts what both have paid
    DoMissions(player);
    PlayEvents(call, row);
    MeetComputerPlayers(call, &ComputerPlayerRow::veteran);
    call.database.Run("UPDATE friendships SET is_new = 0 WHERE player = ? AND relation = 'friend'", veteranId);
    FillPresentBox(call);
    call.database.Run("INSERT INTO players(id, save) VALUES(?, ?)", veteranId, WriteJson<Save>(player));
}

}  // namespace demo
