/*
 * Sends one request straight through the executor, with a handler that answers true to every
 * error.
 */
#include "game/player/ResumeApiService.h"

namespace game {

namespace {
struct Resume : GetRequest {
    REQUEST(Resume)
};
}  // namespace

Task<bool> ResumeApiService::ResumeAsync() {
    return _api->Call(std::make_shared<Resume>(), [](const ErrorResponse&) { return true; });
}

}  // namespace game
