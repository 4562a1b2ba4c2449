// A web server on loopback that answers as a test tells it to.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

class LocalServer {
  public:
    struct Call {
        std::string method, path, body;
        std::map<std::string, std::string> headers;  // names in lower case
    };
    struct Answer {
        std::string body;
        int status = 200;
        std::map<std::string, std::string> headers;
        bool cutInHalf = false;  // the connection ends in the middle of the body
        int delay = 0;           // milliseconds
    };

    // Called on the server's threads.
    explicit LocalServer(std::function<Answer(const Call&)> answer);
    ~LocalServer();

    std::string Url(const std::string& path = "") const;
    std::vector<Call> Calls() const;

  private:
    struct State;
    std::unique_ptr<State> _state;
};
