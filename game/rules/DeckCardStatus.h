// A card as it stands in a deck: one of the player's own, or the one that a supporter lends.
#pragma once

#include "game/player/PlayerRecords.h"

namespace game {

struct DeckCardStatus {
    std::string cardId;  // empty: nobody stands there
    int level = 0, rank = 0, skillLevel = 0;
    std::string friendType;     // of the supporter; empty for the player's own cards
    double eventBonusRate = 0;  // a share of the event's points

    DeckCardStatus() = default;
    // A place without a card, or with one that the player doesn't own, counts as a new card's.
    DeckCardStatus(std::string id, const RecordPtr<Card>& card)
        : cardId(std::move(id)),
          level(card ? card->level : 1),
          rank(card ? card->rank : 0),
          skillLevel(card ? card->skillLevel : 1) {}
    explicit DeckCardStatus(const Supporter& supporter)
        : cardId(supporter.supportCardId),
          level(supporter.supportCardLevel),
          rank(supporter.supportCardRank),
          skillLevel(supporter.supportCardSkillLevel),
          friendType(supporter.friendType) {}
};

}  // namespace game
