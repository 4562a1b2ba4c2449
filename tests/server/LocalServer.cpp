#include "tests/server/LocalServer.h"

#include <httplib.h>

#include <thread>

struct LocalServer::State {
    httplib::Server server;
    std::thread thread;
    int port = 0;
    std::mutex mutex;
    std::vector<Call> calls;
};

LocalServer::LocalServer(std::function<Answer(const Call&)> answer) : _state(std::make_unique<State>()) {
    auto reply = [this, answer](const httplib::Request& request, httplib::Response& response) {
        Call call{request.method, request.target, request.body, {}};
        for (auto& [name, value] : request.headers) {
            std::string key = name;
            for (char& c : key) c = char(std::tolower(c));
            call.headers[key] = value;
        }
        {
            std::lock_guard lock(_state->mutex);
            _state->calls.push_back(call);
        }
        Answer made = answer(call);
        std::this_thread::sleep_for(std::chrono::milliseconds(made.delay));
        response.status = made.status;
        for (auto& [name, value] : made.headers) response.set_header(name, value);
        if (!made.cutInHalf) return response.set_content(made.body, "application/json");
        response.set_content_provider(made.body.size(), "application/json",
                                      [body = made.body](size_t, size_t, httplib::DataSink& sink) {
                                          sink.write(body.data(), body.size() / 2);
                                          return false;
                                      });
    };
    _state->server.Get(".*", reply);
    _state->server.Post(".*", reply);
    _state->server.Put(".*", reply);
    _state->server.Delete(".*", reply);
    _state->server.set_keep_alive_max_count(1);  // else it waits for the next request before it stops
    _state->port = _state->server.bind_to_any_port("127.0.0.1");
    _state->thread = std::thread([this] { _state->server.listen_after_bind(); });
    while (!_state->server.is_running()) std::this_thread::yield();
}

LocalServer::~LocalServer() {
    _state->server.stop();
    _state->thread.join();
}

std::string LocalServer::Url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(_state->port) + path;
}

std::vector<LocalServer::Call> LocalServer::Calls() const {
    std::lock_guard lock(_state->mutex);
    return _state->calls;
}
