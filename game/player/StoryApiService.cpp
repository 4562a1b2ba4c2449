#include "game/player/StoryApiService.h"

namespace game {

namespace {

struct Stories_Start : PostRequest {
    REQUEST(Stories_Start)
};

struct Stories_Play : PostRequest {
    struct Param {
        bool isSkip = false;
        FIELDS(Param, (), isSkip)
    } Parameters;
    struct Response : BaseResponse {
        Records<Scenario> scenarios;
        FIELDS(Response, (BaseResponse), scenarios)
    };
    REQUEST(Stories_Play)
};

}  // namespace

Task<bool> StoryApiService::StartStoryAsync(std::string storyId) {
    return Send(New<Stories_Start>("api/stories/" + storyId + "/start"), [](const BaseResponse&) {});
}

Task<bool> StoryApiService::PlayStoryAsync(std::string storyId, bool skip) {
    auto request = New<Stories_Play>("api/stories/" + storyId + "/play");
    request->Parameters.isSkip = skip;
    return Send(request, [this](const Stories_Play::Response& answer) {
        _player->MergeRecords(&PlayerResponse::scenarios, answer.scenarios);
    });
}

}  // namespace game
