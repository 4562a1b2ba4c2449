// The demo server as a program of its own.
//   vantrel-server [--port N] [--data DIR] [--content DIR] [--version TEXT] [--fault FAULT]...
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "demo/server/Server.h"

int main(int count, char** arguments) {
    demo::Server::Options options{.data = "server-data",
                                  .content = std::filesystem::path(arguments[0]).parent_path() / "content",
                                  .port = 8080};
    std::vector<std::string> faults;
    try {
        for (int i = 1; i < count; i += 2) {
            std::string name = arguments[i];
            if (i + 1 == count) throw std::invalid_argument(name + " needs a value");
            std::string value = arguments[i + 1];
            if (name == "--port")
                options.port = std::stoi(value);
            else if (name == "--data")
                options.data = value;
            else if (name == "--content")
                options.content = value;
            else if (name == "--version")
                options.appVersion = value;
            else if (name == "--fault")
                faults.push_back(value);
            else
                throw std::invalid_argument("unknown option " + name);
        }
        sigset_t ends;
        sigemptyset(&ends);
        sigaddset(&ends, SIGINT);
        sigaddset(&ends, SIGTERM);
        pthread_sigmask(SIG_BLOCK, &ends, nullptr);

        demo::Server server(options);
        for (auto& fault : faults) server.SetFault(fault);
        server.Start();
        std::printf("Vantrel's demo server: %s\nPlay on it with: vantrel --server %s\n",
                    server.Address().c_str(), server.DeploymentFile().c_str());
        std::fflush(stdout);
        int signal;
        sigwait(&ends, &signal);
    } catch (const std::exception& error) {
        std::fprintf(stderr,
                     "vantrel-server: %s\nusage: vantrel-server [--port N] [--data DIR] [--content DIR] "
                     "[--version TEXT] [--fault FAULT]...\nfaults are listed in demo/server/Server.h\n",
                     error.what());
        return 1;
    }
}
