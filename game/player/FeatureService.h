// What the services of all features share: a request runs with input blocked, and its answer is applied when
// it holds no error.
//
//   Task<bool> GiftApiService::GetGiftsAsync(int page, bool history) {
//       ...                                                                  // the class name isn't all of the path
//       return Send(New<Gifts>(path), [this](const GiftResponse& answer) { GiftPage = answer; });
//   }
//
// Each service is bound in PlayerServices.cpp; demo/server/Routes.h has the functions that answer.
//
// The task gives true when the request has succeeded. When it gives false the player has been told, and
// nothing has changed.
#pragma once

#include "engine/core/Container.h"
#include "game/server/Response.h"
#include "game/server/ScreenServices.h"

namespace game {

class ApiCallExecutor;
class GameServerRequest;

class FeatureService : public Tracked {
  protected:
    using HandleError = std::function<bool(const ErrorResponse& error)>;

    Inject<ApiCallExecutor> _api;
    Inject<ScreenServices> _screens;

    template <class Request>
    static std::shared_ptr<Request> New(std::string path = "") {
        auto request = std::make_shared<Request>();
        request->Path = std::move(path);
        return request;
    }

    template <class Request, class Apply>
    Task<bool> Send(std::shared_ptr<Request> request, Apply apply, HandleError handleError = {},
                    InputBlockMode mode = InputBlockMode::Loading) {
        return SendBlocked(
            request, [request, apply = std::move(apply)]() mutable { apply(*request->ResponseData); },
            std::move(handleError), mode);
    }

    // Without a request.
    static Task<bool> Done(bool result) { co_return result; }

    // Errors that a feature knows, each with the dialog that explains it. The dialog's text may hold a place
    // for the server's own words. Other errors are dealt with as everywhere.
    HandleError Explain(std::map<std::string, std::string> dialogs);

  private:
    Task<bool> SendBlocked(std::shared_ptr<GameServerRequest> request, std::function<void()> apply,
                           HandleError handleError, InputBlockMode mode);
};

}  // namespace game
