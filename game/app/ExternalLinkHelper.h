// Opens outside pages by the keys of the link table, in the game's own page or in the system's browser.
#pragma once

#include "game/app/ScreenPresenter.h"

namespace game {

class SessionService;

// What the game's own page shows.
struct OpenPage {
    std::string address;
};

class ExternalLinkHelper {
  public:
    // Complete, with the player and the device filled in; empty for an unknown key.
    std::string GetLinkUrl(std::string_view key) const;

    // False when there is no address.
    Task<bool> OpenUrlInWebViewAsync(std::string url);
    Task<bool> OpenLinkInWebViewAsync(std::string key) { return OpenUrlInWebViewAsync(GetLinkUrl(key)); }
    bool OpenUrlInBrowser(std::string url);
    bool OpenLinkInBrowser(std::string_view key) { return OpenUrlInBrowser(GetLinkUrl(key)); }
    // {0} in the address is the player's id.
    void OpenUrlWithPlayerIdInBrowser(const std::string& address);

  private:
    Inject<ClientMaster> _clientMaster;
    Inject<ScreenPresenter> _presenter;
    Inject<SharedValues> _shared;
    Inject<SessionService> _session;
};

}  // namespace game
