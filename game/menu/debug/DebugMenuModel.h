// Asks the services below the menus directly, without the dialogs that players get, and tells in words what came back.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/device/RemoteNotifiocation.h"
#include "game/player/PlayerDataService.h"
#include "game/server/AddressableSupport.h"
#include "game/server/SessionService.h"

namespace game {

class DebugMenuModel : public ScreenPresenter {
  public:
    // ---- The account
    std::string AuthInfo() const;
    Task<> CreatePlayerAsync();
    Task<> LoginAsync();
    Task<std::string> ReadPlayerNameAsync();
    Task<bool> SetPlayerNameAsync(std::string name);

    // ---- Where the game plays
    const std::string& ServerEndpoint() const;
    Task<std::string> AskServerAsync();
    Task<std::string> ReadEnvironmentAsync();

    // ---- Downloadable content
    Task<std::string> InitializeContentAsync();
    Task<std::string> LoadCatalogAsync();
    Task<std::string> CheckCatalogAsync();
    Task<std::string> UpdateCatalogAsync();
    Task<std::string> CountOutdatedFilesAsync();
    void ClearContentCache() { _content->DeleteAllAssetBundleCache(); }

    Task<std::string> RegisterForMessagesAsync();

    // ---- Films, by their names in the game's tables
    std::vector<std::string> MovieNames() const;
    std::string MovieAddress(const std::string& name) const;

  private:
    Inject<GameServer> _server;
    Inject<GameServiceLocator> _locator;
    Inject<SessionService> _session;
    Inject<PlayerDataService> _player;
    Inject<AddressableSupport> _content;
    Inject<RemoteNotifiocation> _messages;
    std::shared_ptr<const Env::Response> _environment;  // this screen's own; none once it couldn't be read
};

// As links in a page are resolved: what follows the last "/" of the base is replaced.
std::string ResolveAddress(std::string base, std::string_view relative);

}  // namespace game
