// The points that a live has earned, and what the cards and the tickets have added to them.
#pragma once

#include "game/menu/live/EventResultModel.h"

namespace game {

struct EventPoints {
    struct Card {
        std::string cardId;  // empty: there was none
        int rank = 0, level = 0;
        int bonusRate = 0;  // in tenths of a percent
    };
    std::vector<Card> cards;  // the deck's four, then the supporter's
    int deckBonusRate = 0;
    int tickets = 0;
    double ticketBonus = 0;  // a share: 0.5 is half as many again
    int points = 0;
};

class TotalScoreRankingResultModel : public EventResultModel {
  public:
    EventPoints BuildPoints() const;
    const Supporter& GetSupporter() const { return _live->FinishSupporter; }

    // The server reckons the same: fractions are lost first with the cards' bonus, then with the tickets'.
    static int Reckon(int score, double deckBonus, double ticketBonus);
};

}  // namespace game
