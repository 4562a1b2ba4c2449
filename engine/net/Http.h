// HTTP exchanges. They run on a thread of their own; answers arrive at the beginning of a frame.
//
//   Inject<Http> http;
//   HttpResult answer = co_await http->Send({.url = "https://example.com/list.json", .timeout = 20});
//   if (answer.Succeeded()) Use(answer.body);
//
// Certificates are always checked. Plain http is refused except to this machine. Redirects are not
// followed: they reach the caller as they are, and no token another host.
#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Task.h"

namespace engine {

enum class HttpMethod { Get, Post, Put, Delete };

struct HttpHeader {
    std::string name, value;
};

struct HttpRequest {
    std::string url;
    HttpMethod method = HttpMethod::Get;
    std::vector<HttpHeader> headers;  // sent in this order
    std::string body;
    double timeout = 0;        // seconds for the whole exchange; 0: no limit
    double stallTimeout = 20;  // seconds without a single byte
    // Takes the body of a successful answer piece by piece, on the network thread, in place of
    // HttpResult::body. False ends the exchange as a failure to process the data.
    std::function<bool(std::string_view piece)> sink;
};

struct HttpResult {
    enum class Outcome {
        Success,
        Connection,  // no answer: no such host, no network, too slow, refused, aborted
        Protocol,    // an answer with a status of 400 or above; its body is kept
        Data         // an answer that can't be unpacked or stored
    };
    Outcome outcome = Outcome::Connection;
    int status = 0;  // 0 without an answer
    std::vector<HttpHeader> headers;
    std::string body;
    std::string error;  // for the log; empty on success

    bool Succeeded() const { return outcome == Outcome::Success; }
    // By name without regard to case; null when absent.
    const std::string* Header(std::string_view name) const;
};

// An exchange under way. Letting it go does not end it.
class HttpExchange {
  public:
    Completion<> finished;
    HttpResult result;                            // complete once finished
    std::atomic<uint64_t> received{0}, total{0};  // bytes of the body; total 0: not known yet

    void Abort();  // ends soon, as a connection failure

  private:
    friend class Http;
    HttpRequest _request;
    std::atomic<bool> _aborted{false};
    std::weak_ptr<void> _network;
};

class Http : public Tracked {
  public:
    Http();
    ~Http();

    std::shared_ptr<HttpExchange> Start(HttpRequest request);
    Task<HttpResult> Send(HttpRequest request);

    // Exchanges whose answer has not been delivered. A loop that steps faster than real time waits here
    // up to so many milliseconds for one, so that a slow server costs no frames.
    bool IsBusy() const;
    void WaitForAnswer(int milliseconds);

  private:
    friend class HttpExchange;
    struct Network;
    void Deliver();
    std::shared_ptr<Network> _network;
};

// Whether an address may be used: https, or http to this machine.
bool IsSafeAddress(std::string_view url);

}  // namespace engine
