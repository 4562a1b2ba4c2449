// Requests to the game server: one class an endpoint, named after its path.
//
//   struct Game_Play : PostRequest {                       // POST api/game/play
//       struct Param { int deckNo = 0; FIELDS(Param, (), deckNo) } Parameters;
//       struct Response : BaseResponse { int seed = 0; FIELDS(Response, (BaseResponse), seed) };
//       REQUEST(Game_Play)
//   };
//
//   auto request = std::make_shared<Game_Play>();
//   request->Parameters.deckNo = 2;                        // ApiCallExecutor sends it and deals with errors
//   ... request->ResponseData->seed ...
//
// Param and Response may be left out. A response shared by several endpoints is named with
// `using Response = PlayerResponse;`. Where the class name doesn't tell the path, set Path. An answer that is
// useless without some member says so in IsComplete().
#pragma once

#include "engine/net/Http.h"
#include "game/JsonConvertHelper.h"
#include "game/server/Response.h"

namespace game {

class GameServer;

struct BaseParam {
    FIELDS(BaseParam, ())
};

class GameServerRequest {
  public:
    using Param = BaseParam;
    using Response = BaseResponse;

    GameServerRequest();
    virtual ~GameServerRequest() = default;

    std::string Path;  // with its query; empty: from the class name

    virtual HttpMethod Type() const = 0;
    std::string Api() const;                                        // the path as it is sent
    virtual std::optional<std::string> Data() const { return {}; }  // the body
    virtual void OnCompleted(GameServer&) {}                        // on success, before the caller goes on
    virtual bool IsComplete() const { return true; }                // whether the answer holds what it is needed for
    virtual bool AllowsUnsignedAnswer() const { return false; }

    int StatusCode = 0;  // of the last exchange; 0 without an answer, 999 when it can't be trusted
    bool IsStatusCodeSuccess() const { return StatusCode >= 200 && StatusCode <= 399; }
    bool Succeeded() const { return IsStatusCodeSuccess() && !HasError(); }
    bool HasError() const { return ResponseBase().HasError(); }
    const ErrorResponse& ResponseError() const;  // an empty one when there is none

    // The same for every send of this request, so that the server does its work once.
    const std::string& MessageId() const { return _messageId; }

  protected:
    friend class GameServer;
    virtual std::string_view ClassName() const = 0;
    virtual const BaseResponse& ResponseBase() const = 0;
    // Makes a new response, from the text unless it is empty.
    virtual BaseResponse& SetResponse(std::string_view text) = 0;

  private:
    std::string _messageId;
};

struct GetRequest : GameServerRequest {
    HttpMethod Type() const override { return HttpMethod::Get; }
};

struct DeleteRequest : GameServerRequest {
    HttpMethod Type() const override { return HttpMethod::Delete; }
};

struct PostRequest : GameServerRequest {
    BaseParam Parameters;  // endpoints with parameters declare their own
    HttpMethod Type() const override { return HttpMethod::Post; }
};

struct PutRequest : PostRequest {
    HttpMethod Type() const override { return HttpMethod::Put; }
};

template <class Request>
std::optional<std::string> WriteBody(const Request& request) {
    if constexpr (std::is_base_of_v<PostRequest, Request>) return JsonConvertHelper::Serialize(request.Parameters);
    else return {};
}

#define REQUEST(Class)                                                                    \
    std::shared_ptr<Response> ResponseData = std::make_shared<Response>();                \
    std::string_view ClassName() const override { return #Class; }                        \
    std::optional<std::string> Data() const override { return ::game::WriteBody(*this); } \
    const ::game::BaseResponse& ResponseBase() const override { return *ResponseData; }   \
    ::game::BaseResponse& SetResponse(std::string_view text) override {                   \
        ResponseData = std::make_shared<Response>();                                      \
        if (!text.empty()) ::engine::ReadJsonInto(*ResponseData, text, #Class);           \
        return *ResponseData;                                                             \
    }

}  // namespace game
