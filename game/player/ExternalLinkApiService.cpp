#include "game/player/ExternalLinkApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {
struct ExternalLinks_Get : GetRequest {
    struct Response : BaseResponse {
        Records<ExternalLink> externalLinks;
        FIELDS(Response, (BaseResponse), externalLinks)
    };
    REQUEST(ExternalLinks_Get)
};
}  // namespace

Task<bool> ExternalLinkApiService::GetExternalLinksAsync() {
    return Send(New<ExternalLinks_Get>("api/externallinks"),
                [this](const ExternalLinks_Get::Response& answer) { ExternalLinks = answer.externalLinks; });
}

}  // namespace game
