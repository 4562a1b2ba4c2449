#include "game/player/CharacterApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {

struct Characters_Rank_Recv : PostRequest {
    using Response = ResultSet;
    REQUEST(Characters_Rank_Recv)
};

struct Charactervoices_Play : PostRequest {
    struct Response : BaseResponse {
        RecordPtr<CharacterVoice> characterVoice;
        FIELDS(Response, (BaseResponse), characterVoice)
    };
    REQUEST(Charactervoices_Play)
};

}  // namespace

Task<bool> CharacterApiService::ReceiveRankRewardAsync(std::string characterId) {
    auto request = New<Characters_Rank_Recv>("api/characters/" + characterId + "/rank/recv");
    return Send(request, [=, this](const ResultSet& answer) {
        CharacterBefore = _player->FindCharacter(characterId);
        _player->Apply(answer);
        CharacterAfter = _player->FindCharacter(characterId);
    });
}

Task<bool> CharacterApiService::PlayCharacterVoiceAsync(std::string characterVoiceId) {
    return Send(
        New<Charactervoices_Play>("api/charactervoices/" + characterVoiceId + "/play"),
        [this](const Charactervoices_Play::Response& answer) {
            _player->PutRecord(&PlayerResponse::characterVoices, answer.characterVoice);
            _player->NotifyChanged();
        },
        [](const ErrorResponse&) { return true; });
}

}  // namespace game
