// The line of requests to the game server: one at a time, from its sending to the end of its error handling.
#pragma once

#include <deque>
#include <memory>
#include <string>

#include "engine/core/Container.h"
#include "game/server/Request.h"

namespace game {

enum class ErrorHandlerResult { ShouldRetryRequest, Handled, NotHandled };

class GameServer : public Tracked {
  public:
    using ErrorHandler = std::function<Task<ErrorHandlerResult>(ErrorResponse error)>;

    static constexpr double Timeout = 20;  // seconds for one exchange

    Inject<Http> http;

    // With or without a scheme; https unless it says otherwise. Another host doesn't learn the token of the last one.
    void SetHostUrl(std::string url);

    std::string accessToken;    // from the login
    std::string masterVersion;  // from the environment answer; sent with every request
    std::string assetVersion;

    // Goes on when the request has succeeded (true) or its error has been handled (false). The request then
    // holds the answer or the error. Without a handler every error counts as handled.
    Task<bool> Call(std::shared_ptr<GameServerRequest> request, ErrorHandler onError = {});
    // Before everything that waits.
    Task<bool> PrioritizedCall(std::shared_ptr<GameServerRequest> request, ErrorHandler onError = {});

    // Ends every request: callers' flows end as cancelled. One whose error is being dealt with ends with the
    // dialog about it.
    void CancelAll();

    // The address below the host.
    std::string UrlOf(std::string_view path) const;

  private:
    Task<bool> Run(std::shared_ptr<GameServerRequest> request, ErrorHandler onError, bool first);
    Task<ScopeGuard> TakeTurn(bool first);
    void EndTurn();
    Task<> Exchange(std::shared_ptr<GameServerRequest> request);
    HttpRequest Prepare(const GameServerRequest& request) const;
    void Accept(GameServerRequest& request, const HttpResult& result);
    void Refuse(GameServerRequest& request, std::string_view reason);

    std::string _hostUrl;
    bool _busy = false;
    std::deque<Completion<>> _line;
    std::shared_ptr<HttpExchange> _exchange;
};

}  // namespace game
