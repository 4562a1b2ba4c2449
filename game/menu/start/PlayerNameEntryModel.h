// A new player's name. The server says whether it may be.
#pragma once

#include "game/menu/start/StartModel.h"

namespace game {

class PlayerNameEntryModel : public StartModel {
  public:
    std::string GetPlayerName() const;  // empty until the player has chosen one
    // Registers it and asks whether it shall stay. False: the player wants another one, or has to take another one.
    Task<bool> EnterNameAsync(std::string name);
};

}  // namespace game
