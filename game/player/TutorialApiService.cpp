/*
 * Sends the tutorial's requests and carries each answer into the player's state. The answers of
 * type TutorialResponse end in Apply; those that play the gacha or fetch its result pass through
 * ApplyGacha on the way. Analytics go out before the state changes, because SendTutorialAnalytics
 * compares the step with the stored one.
 */
#include "game/player/TutorialApiService.h"

#include "game/PlayerPrefsKeys.h"
#include "game/server/Request.h"

namespace game {

namespace {

struct Tutorials : PostRequest {
    REQUEST(Tutorials)
};

struct Initname : PostRequest {
    struct Param {
        std::string name;
        FIELDS(Param, (), name)
    } Parameters;
    using Response = TutorialResponse;
    REQUEST(Initname)
};

struct Tutorialcards_Recv : PostRequest {
    using Response = TutorialResponse;
    REQUEST(Tutorialcards_Recv)
};

struct Tutorialgacha_Play : PostRequest {
    using Response = TutorialResponse;
    REQUEST(Tutorialgacha_Play)
};

struct Tutorialgacha_Result : GetRequest {
    using Response = TutorialResponse;
    REQUEST(Tutorialgacha_Result)
};

struct Tutorialgacha_End : PostRequest {
    using Response = TutorialResponse;
    REQUEST(Tutorialgacha_End)
};

}  // namespace

Task<bool> TutorialApiService::AdvanceStepAsync(int step) {
    return Send(
        New<Tutorials>("api/tutorials/" + std::to_string(step)),
        [=, this](const BaseResponse&) {
            // Has to come before SetTutorialStep: once the step is stored it no longer counts as
            // new, and no event would be sent.
            SendTutorialAnalytics(step);
            // This answer is a plain BaseResponse without a player, so the step is taken from the
            // argument.
            _player->SetTutorialStep(step);
        },
        {}, InputBlockMode::Normal);
}

Task<bool> TutorialApiService::InitNameAsync(std::string playerName) {
    auto request = New<Initname>();
    request->Parameters.name = std::move(playerName);
    return Send(
        request,
        [this](const TutorialResponse& answer) {
            SendTutorialAnalytics(300);
            _player->SetGainedObjects(answer.gainedObjects);
            Apply(answer);
        },
        Explain({{"INVALID_PLAYER_NAME", "D17_03_04"}}));
}

Task<bool> TutorialApiService::ReceiveTutorialCardAsync(std::string cardId) {
    return Send(New<Tutorialcards_Recv>("api/tutorialcards/" + cardId + "/recv"),
                [=, this](const TutorialResponse& answer) {
                    SendTutorialAnalytics(800, 0, cardId);
                    _player->SetGainedObjects(answer.gainedObjects);
                    Apply(answer);
                });
}

Task<bool> TutorialApiService::PlayTutorialGachaAsync() {
    return Send(New<Tutorialgacha_Play>(), [this](const TutorialResponse& answer) {
        SendTutorialAnalytics(900);
        ApplyGacha(answer);
    });
}

Task<bool> TutorialApiService::GetTutorialGachaResultAsync() {
    // Sends no analytics event, unlike the draw itself.
    return Send(New<Tutorialgacha_Result>(), [this](const TutorialResponse& answer) { ApplyGacha(answer); });
}

// The drawn cards go on showing as the things gained.
Task<bool> TutorialApiService::EndTutorialGachaAsync() {
    return Send(New<Tutorialgacha_End>(), [this](const TutorialResponse& answer) {
        // The count was left by the last ApplyGacha. It's 0 if neither a draw nor a result has
        // been answered since this service was made.
        SendTutorialAnalytics(1000, TutorialGachaPlayCount);
        Apply(answer);
    });
}

// Shows gachaResult as gained, where the name and card answers show gainedObjects, and keeps the
// count for EndTutorialGachaAsync to report.
void TutorialApiService::ApplyGacha(const TutorialResponse& answer) {
    TutorialGachaPlayCount = answer.gachaPlayCount;
    _player->SetGainedObjects(answer.gachaResult);
    Apply(answer);
}

// Notifies after both writes, so that whoever reads the state then finds the new player together
// with the merged records.
void TutorialApiService::Apply(const TutorialResponse& answer) {
    _player->SetPlayer(answer.player);
    _player->MergeResult(answer);
    _player->NotifyChanged();
}

void TutorialApiService::SendTutorialAnalytics(int step, int gachaCount, std::string favoriteCharacterId) {
    auto player = _player->PlayerState.Get()->player;
    // With 300 stored, 300 and less are dropped and 400 passes. Without a player the stored step
    // counts as 0.
    if (step <= (player ? player->tutorialStep : 0)) return;
    bool isHighQuality = PlayerPrefsKeys::GetBool(PlayerPrefsKeys::OPTION_SYSTEM_GRAPHIC);
    _analytics->SendEvent(TutorialAnalyticsEvent(step, gachaCount, isHighQuality, std::move(favoriteCharacterId)));
}

}  // namespace game
