// What the server link asks of the game's tables. The master data implements it and is bound under this name.
#pragma once

#include <string>
#include <string_view>

#include "engine/core/Task.h"
#include "game/Game.h"

namespace game {

class MasterServices {
  public:
    virtual ~MasterServices() = default;

    // Whether the player may send a request again that ended with this error. True for errors that the table
    // does not know.
    virtual bool IsRetryable(std::string_view errorType) const = 0;
    // The address in the table of external links; empty when there is none.
    virtual std::string FindLink(std::string_view key) const = 0;

    // Puts a downloaded master document in place of the tables. False, with the old tables kept, when it can't
    // be read.
    virtual Task<bool> InstallMaster(std::string version, std::string document) = 0;
    // Reads the client tables again, after a download.
    virtual Task<> LoadClientTables() = 0;
};

}  // namespace game
