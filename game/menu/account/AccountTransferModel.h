// What the title's menu offers for the data on this device: another player, an empty cache, a fresh start.
#pragma once

#include "game/app/SharedValues.h"
#include "game/menu/account/AccountModel.h"
#include "game/player/PlayerDataService.h"
#include "game/server/AddressableSupport.h"

namespace game {

struct MigrateResult {
    bool Succeeded = false;
    bool NotLinked = false;  // no player belongs to that platform account
};

class AccountTransferModel : public AccountModel {
  public:
    void Initialize();

    bool HasAccount() const { return _session->GetPlayerId() != 0; }
    // Afterwards this device is that player's.
    Task<MigrateResult> MigrateAsync(AuthorizationParam authorization);
    // All of it, with its question. False: something went wrong, and the player has been told.
    Task<bool> TransferAsync(PlatformAuthorizationHelper& page);

    // These ask first, too.
    Task<> ClearCache();
    Task<> DeletePlayerData();  // here and on the server
    // Here, when the game has ended before it heard that the server has done so. False: there is a player to log in.
    Task<bool> FinishInterruptedDeletionAsync();

  private:
    // For whoever comes next. They may be good for something yet.
    static void SetStorySavesAside();
    Task<> ForgetPlayer();
    // Whether the server knows this device's player no more, or only on another device. None: it can't be asked.
    Task<std::optional<bool>> IsRefusedAsync();

    Inject<SessionService> _session;
    Inject<AddressableSupport> _content;
    Inject<PlayerDataService> _player;
    Inject<SharedValues> _shared;
};

}  // namespace game
