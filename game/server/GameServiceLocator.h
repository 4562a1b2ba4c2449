// Finds the game server, and whether this version of the game may play on it now.
#pragma once

#include "engine/core/Container.h"
#include "engine/data/Json.h"
#include "game/server/GameServer.h"

namespace game {

// At most one of the flags is set; none is the normal outcome.
struct ServiceStatus {
    bool Error = false;           // a document was not there or made no sense
    bool UpdateRequired = false;  // no server for this version
    bool UnderMaintenance = false;
    std::string StoreUrl;            // with UpdateRequired
    std::string MaintenanceMessage;  // with UnderMaintenance
    int TermsVersion = 0;            // normally: the terms of service that count now
};

class GameServiceLocator : public Tracked {
  public:
    Inject<Http> http;
    Inject<GameServer> server;

    // Asked as long as the deployment names no server: who starts one himself may try again.
    std::function<Task<>()> startServer;

    // Reads entrypoint.json, then serverinformation.json; tells the game server's address when all is well.
    Task<ServiceStatus> RetrieveInfoAsync();

    // The master document, checked if it is signed. Nothing when it can't be had.
    Task<std::optional<std::string>> FetchMasterAsync(std::string url);

  private:
    template <class Document>
    Task<std::optional<Document>> FetchJsonAsync(std::string url);
};

}  // namespace game
