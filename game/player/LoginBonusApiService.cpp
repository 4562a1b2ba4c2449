/*
 * Fetches the login bonuses and receives one at a time by its id. A fetch replaces the list; a
 * successful receipt takes the bonus off it and hands the gains to the player data.
 */
#include "game/player/LoginBonusApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {

struct LoginBonuses : GetRequest {
    struct Response : BaseResponse {
        Records<LoginBonus> loginBonuses;
        FIELDS(Response, (BaseResponse), loginBonuses)
    };
    REQUEST(LoginBonuses)
};

struct LoginBonuses_Recv : PostRequest {
    struct Param {
        std::string id;
        FIELDS(Param, (), id)
    } Parameters;
    using Response = ResultSet;
    REQUEST(LoginBonuses_Recv)
};

}  // namespace

Task<bool> LoginBonusApiService::GetLoginBonusesAsync() {
    // Inside the class the plain name means the member list, so the request type needs game:: in
    // front.
    return Send(New<game::LoginBonuses>(),
                [this](const game::LoginBonuses::Response& answer) { LoginBonuses = answer.loginBonuses; });
}

Task<bool> LoginBonusApiService::ReceiveLoginBonusAsync(std::string id) {
    auto request = New<LoginBonuses_Recv>("api/loginbonuses/" + id + "/recv");
    request->Parameters.id = id;
    return Send(request, [=, this](const ResultSet& answer) {
        std::erase_if(LoginBonuses, [&](auto& bonus) { return bonus->id == id; });
        _player->Apply(answer);
    });
}

}  // namespace game
