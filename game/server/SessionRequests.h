// The requests that take the game from a cold start to a logged-in player.
#pragma once

#include "game/server/GameServer.h"

namespace game {

// Notice of a planned or running maintenance.
struct Maintenance {
    static constexpr const char* Type_Normal = "normal";
    static constexpr const char* Type_Game = "game";
    static constexpr const char* Type_ApplePayment = "applePayment";
    static constexpr const char* Type_GooglePayment = "googlePayment";

    std::string openAt, closeAt;
    std::string message;
    std::vector<std::string> types;
    bool isAllowedPlayer = false;  // may play all the same
    FIELDS(Maintenance, (), openAt, closeAt, message, types, isAllowedPlayer)
};

// Which tables and content to use, and where they are.
struct Env : PostRequest {
    struct Param {
        uint64_t playerId = 0;
        FIELDS(Param, (), playerId)
    } Parameters;

    struct Response : BaseResponse {
        std::string environment, clientVersion;
        std::string masterVersionId, masterDataUrl;
        std::string dlcVersionId, dlcDataUrl;
        std::string webviewUrl, movieUrl;
        std::shared_ptr<Maintenance> maintenance;
        FIELDS(Response, (BaseResponse), environment, clientVersion, masterVersionId, masterDataUrl, dlcVersionId,
               dlcDataUrl, webviewUrl, movieUrl, maintenance)
    };

    REQUEST(Env)
    bool AllowsUnsignedAnswer() const override { return true; }
    // It names the hosts of everything else, so they have to be as safe as the server itself.
    bool IsComplete() const override {
        const Response& answer = *ResponseData;
        const auto isSafe = [](const std::string& url) { return url.empty() || IsSafeAddress(url); };
        return IsSafeAddress(answer.masterDataUrl) && IsSafeAddress(answer.dlcDataUrl) && isSafe(answer.webviewUrl) &&
               isSafe(answer.movieUrl);
    }
    void OnCompleted(GameServer& server) override {
        server.masterVersion = ResponseData->masterVersionId;
        server.assetVersion = ResponseData->dlcVersionId;
    }
};

struct CreatePlayer : PostRequest {
    struct Response : BaseResponse {
        uint64_t id = 0;
        std::string token;
        FIELDS(Response, (BaseResponse), id, token)
    };

    REQUEST(CreatePlayer)
    bool IsComplete() const override { return ResponseData->id != 0 && !ResponseData->token.empty(); }
};

struct Login : PostRequest {
    struct Param {
        uint64_t id = 0;
        std::string token;
        FIELDS(Param, (), id, token)
    } Parameters;

    struct Player {
        std::string name;
        int exp = 0;
        std::string staminaFilledAt;
        int maxStaminaOver = 0;
        int coins = 0;
        std::string lastLogin;
        int totalLoginDays = 0;
        std::string tutorialStep;
        uint64_t id = 0;
        std::string createdAt, updatedAt, deletedAt;
        FIELDS(Player, (), name, exp, staminaFilledAt, maxStaminaOver, coins, lastLogin, totalLoginDays, tutorialStep,
               id, createdAt, updatedAt, deletedAt)
    };

    struct Response : BaseResponse {
        std::string accessToken;
        Player player;
        std::string banStatus;
        FIELDS(Response, (BaseResponse), accessToken, player, banStatus)
    };

    REQUEST(Login)
    bool IsComplete() const override { return !ResponseData->accessToken.empty() && ResponseData->player.id != 0; }
    void OnCompleted(GameServer& server) override { server.accessToken = ResponseData->accessToken; }

    // The server doesn't know the player, or knows him on another device only. One who is suspended isn't gone.
    static bool IsUnknownPlayer(const ErrorResponse& error) {
        return error.status == 401 && error.type != "BANNED_PLAYER";
    }
};

}  // namespace game
