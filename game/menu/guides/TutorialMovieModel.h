// The movies of a guide: kept on this device as long as it is open, so that each is fetched once however often it runs.
#pragma once

#include "engine/net/Http.h"
#include "game/app/GraphicsOption.h"
#include "game/app/ScreenPresenter.h"
#include "game/server/SessionService.h"

namespace game {

class TutorialMovieModel : public ScreenPresenter {
  public:
    void Open();
    // Where it can be played from: this device, or the server when it can't be fetched or stored.
    Task<std::string> FetchMovieAsync(std::string name);
    void Cleanup();

  private:
    Inject<GraphicsOption> _graphics;
    Inject<Http> _http;
    Inject<SessionService> _session;
    bool _isOpen = false;
};

}  // namespace game
