#include "game/server/GameServer.h"

#include "engine/core/Log.h"
#include "game/AppLog.h"
#include "game/GameUtility.h"
#include "game/RuntimeBuildConfig.h"
#include "game/server/Encryption.h"
#include "game/server/LastingRequest.h"
#include "game/server/ServerAnswers.h"

namespace game {

Task<bool> GameServer::Call(std::shared_ptr<GameServerRequest> request, ErrorHandler onError) {
    return Run(std::move(request), std::move(onError), false);
}

Task<bool> GameServer::PrioritizedCall(std::shared_ptr<GameServerRequest> request, ErrorHandler onError) {
    return Run(std::move(request), std::move(onError), true);
}

Task<bool> GameServer::Run(std::shared_ptr<GameServerRequest> request, ErrorHandler onError, bool first) {
    ScopeGuard turn = co_await TakeTurn(first);
    while (true) {
        co_await Exchange(request);
        if (request->Succeeded()) {
            Guarded(request->Api(), [&] { request->OnCompleted(*this); });
            co_return true;
        }
        if (!onError) co_return false;
        // A handler that fails has decided nothing; its caller still has to go on.
        auto decision = ErrorHandlerResult::NotHandled;
        try {
            decision = co_await onError(request->ResponseError());
        } catch (const Cancelled&) {
            throw;  // the game starts anew: its dialogs are gone, and so is the caller's purpose
        } catch (...) {
            ReportFailure(request->Api(), std::current_exception());
        }
        if (decision != ErrorHandlerResult::ShouldRetryRequest) co_return false;
    }
}

Task<ScopeGuard> GameServer::TakeTurn(bool first) {
    if (_busy) {
        Completion<> turn;
        first ? _line.push_front(turn) : _line.push_back(turn);
        co_await turn;
    }
    _busy = true;
    co_return ScopeGuard([this] { EndTurn(); });
}

void GameServer::EndTurn() {
    _busy = false;
    if (_line.empty()) return;
    auto next = _line.front();
    _line.pop_front();
    next.SetResult();
}

void GameServer::CancelAll() {
    while (!_line.empty()) {
        auto waiting = _line.back();
        _line.pop_back();
        waiting.Cancel();
    }
    if (auto exchange = _exchange) exchange->finished.Cancel();
}

void GameServer::SetHostUrl(std::string url) {
    if (url != _hostUrl) accessToken.clear();
    _hostUrl = std::move(url);
}

std::string GameServer::UrlOf(std::string_view path) const {
    std::string url = _hostUrl.starts_with("http") ? _hostUrl : "https://" + _hostUrl;
    if (!url.ends_with('/')) url += '/';
    return url.append(path);
}

Task<> GameServer::Exchange(std::shared_ptr<GameServerRequest> request) {
    request->StatusCode = 0;
    HttpResult result;
    try {
        if (_hostUrl.empty()) throw std::runtime_error("Server URL is not assigned.");
        _exchange = http->Start(Prepare(*request));
        co_await _exchange->finished;
        result = std::move(_exchange->result);
        _exchange = nullptr;
    } catch (const Cancelled&) {
        _exchange->Abort();
        _exchange = nullptr;
        throw;
    } catch (const std::exception& error) {
        result.error = error.what();
    }

    if (auto* date = result.Header("X-ZOLTA-Date"))
        if (auto serverTime = DateTime::Parse(*date)) GameUtility::serverTimeOffset = *serverTime - DateTime::Now();
    Accept(*request, result);
    ServerAnswers::Came(*request, result);
}

HttpRequest GameServer::Prepare(const GameServerRequest& request) const {
    const auto* lasting = dynamic_cast<const LastingRequest*>(&request);
    HttpRequest http{.url = UrlOf(request.Api()), .method = request.Type(), .timeout = Timeout};
    http.headers = {{"Authorization", "Bearer " + accessToken},
                    {"X-ZOLTA-Platform", GameUtility::GetPlatformCode()},
                    {"Accept", "application/json"},
                    {"X-ZOLTA-Message-ID", lasting ? lasting->keptMessageId : request.MessageId()},
                    {"X-ZOLTA-App-Version", RuntimeBuildConfig::Instance().version},
                    {"X-ZOLTA-Master-Version", masterVersion},
                    {"X-ZOLTA-Asset-Version", assetVersion}};
    if (auto body = request.Data()) {
        auto signature = Encryption::Sign(*body);
        http.headers.push_back({"X-ZOLTA-Request-IV", signature.iv});
        http.headers.push_back({"X-ZOLTA-Request-Hash", signature.hash});
        http.headers.push_back({"Content-Type", "application/json"});
        http.body = std::move(*body);
    }
    return http;
}

// Bodies hold logins and tokens: the log gets their length at most.
void GameServer::Accept(GameServerRequest& request, const HttpResult& result) {
    request.StatusCode = result.status;
    if (request.IsStatusCodeSuccess()) {
        try {
            auto* signature = result.Header("X-ZOLTA-Response-Signature");
            bool mustVerify = !result.body.empty() && (signature || !request.AllowsUnsignedAnswer());
            if (mustVerify && !(signature && Encryption::Verify(result.body, *signature)))
                return Refuse(request, "Response data is malformed!!");
            request.SetResponse(result.body);
            if (!request.HasError() && !request.IsComplete()) Refuse(request, "the answer lacks what it is needed for");
        } catch (const std::exception& error) {
            Refuse(request, error.what());
        }
        return;
    }

    LogWarning(request.Api(), ": ", result.error, ", ", result.body.size(), " bytes");
    auto error = std::make_shared<ErrorResponse>();
    if (!result.body.empty()) {
        try {
            *error = JsonConvertHelper::Deserialize<ErrorResponse>(result.body);
        } catch (const JsonError& problem) {
            AppLog::Error(request.Api(), ": the server's error can't be read: ", problem.what());
        }
    }
    request.SetResponse("").error = std::move(error);
}

void GameServer::Refuse(GameServerRequest& request, std::string_view reason) {
    AppLog::Error(request.Api(), ": answer refused: ", reason);
    request.StatusCode = 999;
    request.SetResponse("").error =
        std::make_shared<ErrorResponse>(ErrorResponse{.title = "Unknown", .status = 999, .detail = "Unknown"});
}

}  // namespace game
