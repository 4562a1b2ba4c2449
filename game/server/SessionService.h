// From a cold start to a logged-in player with the current tables. Owns the player's account on this device.
//
// The title screen runs StartAsync when it opens, and again whenever the player taps; LoginAsync when the
// player goes on. Both tell the player what went wrong and answer whether to go on.
#pragma once

#include "engine/core/Event.h"
#include "game/AnalyticsEventSender.h"
#include "game/server/ApiCallExecutor.h"
#include "game/server/GameServiceLocator.h"
#include "game/server/SessionRequests.h"

namespace game {

class AddressableSupport;

class SessionService : public Tracked {
  public:
    Inject<GameServer> server;
    Inject<GameServiceLocator> locator;
    Inject<ApiCallExecutor> api;
    Inject<ScreenServices> screens;
    Inject<MasterSubSystem> master;
    Inject<ClientMaster> tables;
    Inject<AddressableSupport> content;
    Inject<AnalyticsEventSender> analytics;

    std::shared_ptr<const Env::Response> EnvResponse;  // none before the first answer
    std::shared_ptr<const game::Maintenance> Maintenance = std::make_shared<game::Maintenance>();
    int TermsVersion = 0;  // the terms that count now; 0 before the server has told
    bool IsLoggedIn = false;

    Task<bool> StartAsync();        // server check, environment, list of the downloadable content
    Task<bool> CheckServerAsync();  // the first two alone
    Task<bool> LoginAsync();        // makes a player if there is none, logs in, installs the tables

    Task<bool> CreatePlayerIfNeededAsync();
    Task<bool> AuthenticateAsync();
    Task<bool> DownloadMasterAsync(std::string version, std::string url);

    uint64_t GetPlayerId();  // 0: no account on this device
    std::string GetPlayerToken();
    // Goes on once it's on the disk: until then the player would be somebody else at the next start.
    Task<> SaveAccount(uint64_t id, std::string token);
    void ClearAccount();     // forgets the account and every other preference
    Event<> AccountCleared;  // who keeps preferences in memory reads them again
    Task<bool> ResetAccountAsync();
    Task<> LoadClientMasterAsync();

    std::string MaintenanceOpenAt() const { return Maintenance ? Maintenance->openAt : ""; }
    std::string MaintenanceCloseAt() const { return Maintenance ? Maintenance->closeAt : ""; }

  private:
    Task<bool> AskForNewPlayerAsync(std::string dialogKey);

    uint64_t _playerId = 0;
    std::string _playerToken;
    std::string _banStatus;
};

}  // namespace game
