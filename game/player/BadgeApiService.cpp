#include "game/player/BadgeApiService.h"

#include "game/server/Request.h"

namespace game {

namespace {
struct Badges_Characters : GetRequest {
    struct CharacterBadgeGroup {
        std::vector<CharacterBadge> characters;
        FIELDS(CharacterBadgeGroup, (), characters)
    };
    struct Response : BaseResponse {
        CharacterBadgeGroup badge;
        FIELDS(Response, (BaseResponse), badge)
    };
    REQUEST(Badges_Characters)
};
}  // namespace

Task<bool> BadgeApiService::GetCharacterBadgesAsync() {
    return Send(New<Badges_Characters>(),
                [this](const Badges_Characters::Response& answer) { CharacterBadges = answer.badge.characters; });
}

}  // namespace game
