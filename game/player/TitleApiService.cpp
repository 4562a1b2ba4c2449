/*
 * Fetches the player's titles, keeps them in this service as the answer gave them, and merges the
 * same records into the player's data.
 */
#include "game/player/TitleApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {
struct Titles : GetRequest {
    struct Response : BaseResponse {
        Records<Title> titles;
        FIELDS(Response, (BaseResponse), titles)
    };
    REQUEST(Titles)
};
}  // namespace

Task<bool> TitleApiService::GetTitlesAsync() {
    return Send(New<game::Titles>(), [this](const game::Titles::Response& answer) {
        Titles = answer.titles;
        _player->MergeRecords(&PlayerResponse::titles, Titles);
    });
}

}  // namespace game
