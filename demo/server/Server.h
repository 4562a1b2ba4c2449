// The demo world's game server. It answers on loopback from its own threads, for the game that runs in the
// same process as well as for others.
//
//   demo::Server _server{{.data = _folder / "server", .content = _folder / "content"}};
//   _server.Start();                             // gives the port
//   game::RuntimeBuildConfig::Load(_demoServer->DeploymentFile());   // address and keys
#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "engine/data/DateTime.h"

namespace demo {

class Server {
  public:
    struct Options {
        std::filesystem::path data;        // keys and the database; made when missing
        std::filesystem::path content;     // what the build made of demo/
        int port = 0;                      // 0: any free one
        std::string appVersion = "1.0.0";  // the version of the game that it admits
        std::function<engine::DateTime()> clock = engine::DateTime::Now;
        std::optional<unsigned> seed = {};  // the same luck every time
    };

    explicit Server(Options options);
    ~Server();  // stops

    int Start();  // throws std::runtime_error when the port is taken or the content is missing
    void Stop();

    // Makes the demo world's second player anew, one who is far in the game: for looking at screens.
    struct Login {
        uint64_t id = 0;
        std::string token;
    };
    Login MakeVeteran();

    std::filesystem::path DeploymentFile() const;
    std::string Address() const;  // "http://127.0.0.1:8080"

    // Makes something go wrong, until ClearFaults or for a number of times:
    //   what[:value][@path][*times]
    // path limits it to requests whose path begins so, for example "api/game/finish". FaultHelp tells what
    // there is; anything else throws std::invalid_argument.
    void SetFault(std::string_view fault);
    void ClearFaults();
    static std::string FaultHelp();

  private:
    struct State;
    std::unique_ptr<State> _state;
};

}  // namespace demo
