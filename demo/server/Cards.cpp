// Training cards and putting them into decks.
#include <climits>
#include <cmath>

#include "demo/server/Names.h"
#include "demo/server/Progress.h"
#include "demo/server/Rankings.h"
#include "demo/server/Routes.h"

namespace demo {

namespace {

// Takes the training items of a request and their price in gold, and gives the experience they hold.
int PayTraining(Call& call, std::string_view category, std::string_view goldConstant) {
    auto& player = call.Player();
    auto& gold = call.world.Text("ITEM_ID_GOLD");
    int64_t exp = 0;
    for (auto& cost : call.body["items"].Items()) {
        auto& id = cost["id"].Text();
        if (id == gold) continue;  // the server reckons the price itself
        auto* item = call.world.items.Find(id);
        if (!item || item->category != category) throw Refusal{"BAD_REQUEST"};
        auto count = Spent(cost["count"], player.ItemCount(id));
        player.PayItem(id, count);
        exp += int64_t(item->effect_num) * count;
    }
    if (exp <= 0) throw Refusal{"BAD_REQUEST"};
    player.PayItem(gold, uint64_t(exp * call.world.Number(goldConstant)));
    return int(exp);  // what its price in gold allows is never more than fits
}

void AnswerCard(Call& call, const Card& card) {
    call.answer.Add("card", card);
    call.Player().WriteChanges(call.answer);
}

Deck& DeckToChange(Call& call) {
    auto no = int(call.Number());
    if (no < 1 || no > call.world.Number("DECK_COUNT")) throw Refusal{"BAD_REQUEST"};
    return FindOrAdd(call.Player().decks, &Deck::no, no);
}

void SetCards(Call& call, Deck& deck, const std::array<std::string, 4>& cards) {
    for (size_t i = 0; i < cards.size(); ++i) {
        call.Player().OwnCard(cards[i]);
        if (std::count(cards.begin(), cards.end(), cards[i]) > 1) throw Refusal{"BAD_REQUEST"};
    }
    std::tie(deck.cardId1, deck.cardId2, deck.cardId3, deck.cardId4) = std::tie(cards[0], cards[1], cards[2], cards[3]);
    if (deck.no == 1) call.Player().player.supportCardId = deck.cardId1;
}

// As the game shows it: with the bonus of the artist's rank.
int Power(const Account& player, const Card& card) {
    auto& world = player.world;
    auto& row = *world.cards.Find(card.cardId);
    const int power = world.cardStatuses.Find(row.status_base_id)->Sum() +
                      world.cardStatuses.Find(row.status_level_id)->Sum() * (card.level - 1);
    auto* artist = FindBy(player.characters, &Character::characterId, row.character_id);
    if (!artist) return power;
    auto& statuses = *world.characters.Find(row.character_id);
    const float bonus = world.characterStatuses.Find(statuses.status_base_id)->total_bonus +
                        world.characterStatuses.Find(statuses.status_rank_id)->total_bonus * float(artist->rank - 1);
    return power +
           int(std::nearbyint(std::min(bonus, float(world.Fraction("CHARACTER_TOTAL_BONUS_MAX"))) * float(power)));
}

}  // namespace

void EnhanceCard(Call& call) {
    auto& player = call.Player();
    auto& card = player.OwnCard(call.Name());
    int before = card.level;
    player.AddCardExp(card, PayTraining(call, "cardExp", "ENHANCE_CARD_BASE_GOLD"));
    CountMissions(player, "cardLevel", card.level - before);
    CountOrders(player, "train", call.world.cards.Find(card.cardId)->character_id, card.level - before);
    AnswerCard(call, card);
}

void EnhanceSkill(Call& call) {
    auto& player = call.Player();
    auto& card = player.OwnCard(call.Name());
    auto& curve = call.world.cards.Find(card.cardId)->skill_level_id;
    int before = card.skillLevel,
        most = ExpFor(call.world.skillLevels, curve, StepFor(call.world.skillLevels, curve, INT_MAX));
    card.skillExp = std::min(most, card.skillExp + PayTraining(call, "skillExp", "ENHANCE_SKILL_BASE_GOLD"));
    card.skillLevel = StepFor(call.world.skillLevels, curve, card.skillExp);
    CountMissions(player, "skillLevel", card.skillLevel - before);
    AnswerCard(call, card);
}

void LimitBreak(Call& call) {
    auto& player = call.Player();
    auto& card = player.OwnCard(call.Name());
    int rarity = call.world.cards.Find(card.cardId)->rarity;
    const CardRankRow* next = nullptr;
    for (auto& row : call.world.cardRanks)
        if (row.rarity == rarity && row.rank == card.rank + 1) next = &row;
    if (!next || call.body["rank"].Int() != next->rank) throw Refusal{"BAD_REQUEST"};
    player.PayPieces(card.cardId, next->piece_count);
    player.PayItem(call.world.Text("ITEM_ID_GOLD"),
                   uint32_t(next->piece_count * call.world.Number("LIMIT_BREAK_CARD_BASE_GOLD")));
    card.rank = next->rank;
    CountMissions(player, "limitBreak", 1);
    AnswerCard(call, card);
}

void SaveDeck(Call& call) {
    auto& deck = DeckToChange(call);
    auto& body = call.body;
    SetCards(call, deck,
             {body["cardId1"].Text(), body["cardId2"].Text(), body["cardId3"].Text(), body["cardId4"].Text()});
    deck.name = FitDeckName(body["name"].Text());
    call.answer.Add("deck", deck);
}

void FormDeck(Call& call) {
    auto& deck = DeckToChange(call);
    auto& player = call.Player();
    auto& world = call.world;
    auto& unit = call.body["unitId"].Text();
    auto& type = call.body["cardTypeId"].Text();
    auto* event = call.body["eventBonus"].Bool() ? OpenEvent(world, "totalScoreRanking", call.now) : nullptr;

    // Cards that fit the wishes come first, then the strongest.
    auto worth = [&](const Card& card) {
        auto& row = *world.cards.Find(card.cardId);
        int fits = (unit.empty() || row.unit_id == unit) + (type.empty() || row.type == type);
        return std::tuple(fits, event ? FestivalBonus(world, *event, card.cardId, card.rank) : 0, Power(player, card));
    };
    auto cards = player.cards;
    std::sort(cards.begin(), cards.end(), [&](auto& a, auto& b) { return worth(a) > worth(b); });
    if (call.body["fixedLeader"].Bool() && !deck.cardId1.empty())
        std::stable_partition(cards.begin(), cards.end(), [&](auto& card) { return card.cardId == deck.cardId1; });
    if (cards.size() < 4) throw Refusal{"NOT_ENOUGH"};
    SetCards(call, deck, {cards[0].cardId, cards[1].cardId, cards[2].cardId, cards[3].cardId});
    deck.name = FitDeckName(call.body["name"].Text());
    call.answer.Add("deck", deck);
}

void DeleteDeck(Call& call) {
    auto no = int(call.Number());
    if (no == 1) throw Refusal{"BAD_REQUEST"};  // the deck that others see
    std::erase_if(call.Player().decks, [&](auto& deck) { return deck.no == no; });
}

}  // namespace demo
