// The demo server as a program of its own.
#include <csignal>
#include <cstdio>

#include "demo/server/Server.h"
#include "engine/core/Assets.h"
#include "engine/core/CommandLine.h"

namespace {

constexpr const char* help = R"(The game server of Vantrel's demo world, for players on this machine.

  vantrel-server [options]

  --port N           answers there (default: 8080; 0: any free one)
  --data DIR         keeps players and keys there (default: server-data)
  --content DIR      what the build has made of the demo world (default: beside this program)
  --version TEXT     the version of the game that may play (default: 1.0.0)
  --fault FAULT      lets something go wrong (may be repeated)
  --help             this text

DIR/server.db is all that players have, with server.db-journal where a killed server has left one. While no server runs
both may be copied, and a copy may take their place.

A fault is written what[@path][*times], for example drop@api/gachas*1:

)";

}  // namespace

int main(int count, char** words) {
    demo::Server::Options options{.data = "server-data",
                                  .content = engine::ProgramFolder() / "content",
                                  .port = 8080};
    std::vector<std::string> faults;
    bool needsHelp = false;
    try {
        engine::CommandLine line;
        line.Value("--port", options.port);
        line.Value("--data", options.data);
        line.Value("--content", options.content);
        line.Value("--version", options.appVersion);
        line.Value("--fault", faults);
        line.Flag("--help", needsHelp);
        line.Read(count, words);
        if (needsHelp) {
            std::printf("%s%s", help, demo::Server::FaultHelp().c_str());
            return 0;
        }
        if (options.port < 0 || options.port > 65535) throw std::runtime_error("--port: ports go from 0 to 65535");

        // Blocked before the first thread starts, so that all of them leave the signals to this one.
        sigset_t ends;
        sigemptyset(&ends);
        sigaddset(&ends, SIGINT);
        sigaddset(&ends, SIGTERM);
        pthread_sigmask(SIG_BLOCK, &ends, nullptr);

        demo::Server server(options);
        for (auto& fault : faults) server.SetFault(fault);
        server.Start();
        const auto game = std::filesystem::path(words[0]).replace_filename("vantrel");
        std::printf("Vantrel's demo server: %s\nPlay on it with: %s --server %s\n", server.Address().c_str(),
                    game.c_str(), server.DeploymentFile().c_str());
        std::fflush(stdout);
        int signal;
        sigwait(&ends, &signal);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "vantrel-server: %s\n", error.what());
        return 1;
    }
}
