// Which terms of service the player has accepted on this device, and whether they are the ones that count.
#pragma once

#include "game/server/SessionService.h"

namespace game {

class TermsOfServiceModel {
  public:
    bool IsTermsAccepted() const;
    void SaveAcceptedTermsVersion(bool accepted);  // declining stores nothing
    Task<> OpenLink(std::string linkKey) { return _screens->OpenLinkInWebViewAsync(std::move(linkKey)); }

  private:
    Inject<SessionService> _session;
    Inject<ScreenServices> _screens;
};

}  // namespace game
