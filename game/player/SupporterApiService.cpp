/*
 * Fetches the supporters on offer and sees that the player has a current one. Both requests go
 * through Send, whose callback stores the answer: the list in this service, the single supporter
 * in the player's state. GetFirstSupportersAsync reads that state again afterwards to learn
 * whether one was given.
 */
#include "game/player/SupporterApiService.h"

#include "game/server/ApiCallExecutor.h"

namespace game {

namespace {

struct Supporters : GetRequest {
    struct Response : BaseResponse {
        Records<Supporter> supporters;
        FIELDS(Response, (BaseResponse), supporters)
    };
    REQUEST(Supporters)
};

struct Supporters_First : GetRequest {
    struct Response : BaseResponse {
        RecordPtr<Supporter> supporter;
        FIELDS(Response, (BaseResponse), supporter)
    };
    REQUEST(Supporters_First)
};

}  // namespace

Task<bool> SupporterApiService::GetSupportersAsync() {
    return Send(New<game::Supporters>(),
                [this](const game::Supporters::Response& answer) { Supporters = answer.supporters; });
}

Task<bool> SupporterApiService::GetFirstSupportersAsync() {
    // With a supporter already set no request goes out, so that choice stays.
    if (_player->PlayerState.Get()->currentSupporter) co_return true;
    Task<bool> sending = Send(New<Supporters_First>(), [this](const Supporters_First::Response& answer) {
        _player->SetCurrentSupporter(answer.supporter);
    });
    if (!co_await sending) co_return false;
    // A request can succeed and still bring no supporter, hence the second look. Without one the
    // game goes back to the title.
    if (_player->PlayerState.Get()->currentSupporter) co_return true;
    _api->ReturnToTitleWithNetworkError();
    co_return false;
}

}  // namespace game
