// Draws: the rates that the game shows are the rates by which cards are drawn.
#pragma once

#include "demo/server/Call.h"

namespace demo {

struct CardRate {
    std::string card;
    int rarity = 0;
    double rate = 0;  // percent of all draws
};

std::vector<CardRate> RatesOf(const World& world, const GachaRow& draw);

// How often the player has drawn in this way since its count began anew.
DrawCount& CountOf(Account& player, const GachaDetailRow& way);

// The cards of one draw; the last one is an SR when the way of drawing promises it.
std::vector<std::string> DrawCards(Call& call, const GachaDetailRow& way);

}  // namespace demo
