// What players may write about themselves. Refuses with a reason that the game shows.
#pragma once

#include "demo/server/Account.h"

namespace demo {

std::string CheckName(const World& world, const std::string& name);
std::string CheckProfile(const World& world, const std::string& text);
std::string FitDeckName(std::string name);  // without what is too long

}  // namespace demo
