#include "game/menu/live/TotalScoreRankingResultModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<TotalScoreRankingResultModel>(); });

int TotalScoreRankingResultModel::Reckon(int score, double deckBonus, double ticketBonus) {
    const double points = std::floor((deckBonus + 1) * (score / 100.0));
    return int(std::floor(points * (ticketBonus + 1)));
}

EventPoints TotalScoreRankingResultModel::BuildPoints() const {
    EventPoints result;
    for (const ResultCardGrowth& card : _growth->BuildResultCards())
        result.cards.push_back({card.cardId, card.rank, card.level});
    const auto event = FindEvent();
    if (!event) return result;
    double deckBonus = 0;
    for (EventPoints::Card& card : result.cards) {
        card.bonusRate = _bonuses->GetCardEventPointBonusRate(card.cardId, card.rank, event->id);
        result.deckBonusRate += card.bonusRate;
        deckBonus += card.bonusRate / 1000.0;
    }
    result.tickets = Record().ticketCount;
    result.ticketBonus = Record().ticketPointBonusRate;
    result.points = Reckon(Record().score, deckBonus, result.ticketBonus);
    return result;
}

}  // namespace game
