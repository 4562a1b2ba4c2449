// How many rewards and wishes wait at each artist.
#pragma once

#include "game/player/FeatureService.h"
#include "game/player/PlayerRecords.h"

namespace game {

struct CharacterBadge {
    std::string id;
    int count = 0;
    FIELDS(CharacterBadge, (), id, count)
};

class BadgeApiService : public FeatureService {
  public:
    std::vector<CharacterBadge> CharacterBadges;

    Task<bool> GetCharacterBadgesAsync();
};

}  // namespace game
