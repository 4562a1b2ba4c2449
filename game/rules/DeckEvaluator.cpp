/*
 * Adds up what a deck is worth for a song: its cards alone, with their artists' bonus, and with
 * the rates of current events. The events are fetched once, so every card is measured against the
 * same ones.
 */
#include "game/rules/DeckEvaluator.h"

#include <cmath>

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<DeckEvaluator>(); });

DeckPower DeckEvaluator::Evaluate(const std::vector<DeckCardStatus>& cards, std::string_view musicId) const {
    const auto events = _bonuses->GetCurrentEvents();
    DeckPower power;
    // Setting 0 switches a rate on, as the loop adds only to rates that hold a value. An empty
    // musicId leaves both at none.
    if (_bonuses->IsScoreChallengeMusic(musicId, events)) power.songBonusRate = 0;
    if (_bonuses->IsTotalScoreRankingMusic(musicId, events)) power.eventPointBonusRate = 0;
    for (const DeckCardStatus& card : cards) {
        power.cards += _player->GetCardPower(card.cardId, card.level);
        power.withArtists += _player->GetCardPowerWithBonus(card.cardId, card.level);
        if (power.songBonusRate) *power.songBonusRate += _bonuses->GetCardSongBonusRate(card.cardId, events);
        if (power.eventPointBonusRate)
            *power.eventPointBonusRate += _bonuses->GetCardEventPointBonusRateInEvents(card.cardId, card.rank, events);
    }
    // Taken from the cards alone, without the artists' part: 20000 at a summed rate of 150 gives
    // 3000.
    power.songBonus = int(std::nearbyint(double(power.cards) * power.songBonusRate.value_or(0) / 1000));  // 2.5 gives 2
    return power;
}

}  // namespace game
