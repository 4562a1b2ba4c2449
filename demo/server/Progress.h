// Missions and artists' orders: what they count, and when they begin anew.
#pragma once

#include "demo/server/Account.h"

namespace demo {

// Adds to every open mission of this type. `fits` decides by the mission's parameter (a song, a rank, a
// number).
void CountMissions(Account& player, std::string_view type, int amount,
                   const std::function<bool(const std::string&)>& fits = {});
void CountOrders(Account& player, std::string_view what, const std::string& artist, int amount);

// The player's records that are open now, with those begun anew whose period is over.
std::vector<Mission> OpenMissions(Account& player, std::string_view category);
std::vector<CharacterOrder> OpenOrders(Account& player, std::string_view category, std::string_view artist);

// Pays a finished mission or refuses.
void PayMission(Account& player, const std::string& id);
bool IsAchieved(const Account& player, const Mission& mission);  // and not yet paid

// The step of an order that is paid next; null when all are.
const OrderStepRow* NextStep(const World& world, const CharacterOrder& order);
// Pays that step. Gives the order and those that wait for it; none when it isn't reached.
std::vector<CharacterOrder> PayOrder(Account& player, const std::string& id, const std::string& date);
// Pays all steps that an artist's orders have reached, with one sum of experience. Gives the orders.
std::vector<CharacterOrder> PayOrders(Account& player, std::string_view category, const std::string& artist);

}  // namespace demo
