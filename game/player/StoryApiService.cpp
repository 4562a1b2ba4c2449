/*
 * Tells the server which stories the player starts and reads, and keeps each read one in the local
 * preferences until the server has it. PlayStoryAsync writes the entry before it sends, so a lost
 * connection or a closed game leaves it there, and PlayInterruptedStoriesAsync sends what is left,
 * one after the other.
 */
#include "game/player/StoryApiService.h"

#include "game/PlayerPrefsKeys.h"
#include "game/server/Request.h"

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

// ---- Episodes that were read are kept as "story_01_01", or "skip story_01_01".

namespace {

constexpr std::string_view skipped = "skip ";

// Erasing first serves both ways: it removes the entry, or keeps it from being listed twice when a
// story is read again.
void Keep(const std::string& kept, bool isKept) {
    std::vector<std::string> stories = PlayerPrefsKeys::GetStringList(PlayerPrefsKeys::MENU_READ_STORIES);
    std::erase(stories, kept);
    if (isKept) stories.push_back(kept);
    PlayerPrefsKeys::SetStringList(PlayerPrefsKeys::MENU_READ_STORIES, stories, true);
}

}  // namespace

Task<bool> StoryApiService::PlayStoryAsync(std::string storyId, bool skip) {
    if (skip) storyId.insert(0, skipped);
    Keep(storyId, true);
    return SendKept(std::move(storyId), false);
}

Task<> StoryApiService::PlayInterruptedStoriesAsync() {
    for (const std::string& kept : PlayerPrefsKeys::GetStringList(PlayerPrefsKeys::MENU_READ_STORIES))
        co_await SendKept(kept, true);
}

Task<bool> StoryApiService::SendKept(std::string kept, bool isAgain) {
    const bool isSkip = kept.starts_with(skipped);
    // "skip story_01_01" goes to "api/stories/story_01_01/play" with isSkip set. The entry itself
    // keeps its prefix, since Keep must find the same text again.
    auto request = New<Stories_Play>("api/stories/" + (isSkip ? kept.substr(skipped.size()) : kept) + "/play");
    request->Parameters.isSkip = isSkip;
    const auto apply = [this, kept](const Stories_Play::Response& answer) {
        Keep(kept, false);
        _player->MergeRecords(&PlayerResponse::scenarios, answer.scenarios);
    };
    // The session may have expired while the player read. What is refused after a new login, too, the server will
    // never have, and that is no news.
    const auto forget = [this, kept, isAgain](const ErrorResponse& error) {
        const auto row = _master->errorCodes.GetById(error.type);
        // A first try is never final, and neither is an error without a master row: the entry
        // stays for the next PlayInterruptedStoriesAsync.
        const bool isFinal = isAgain && row && !row->retryable;
        if (isFinal) Keep(kept, false);
        return isFinal;
    };
    return Send(request, apply, forget);
}

}  // namespace game
