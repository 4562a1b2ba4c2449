// Places outside the game that the server recommends.
#pragma once

#include "game/player/FeatureService.h"
#include "game/player/PlayerRecords.h"

namespace game {

struct ExternalLink {
    std::string title, openAt, closeAt, linkType, link, id, image, imageUrl;
    int priority = 0;
    std::string createdAt, updatedAt;
    FIELDS(ExternalLink, (), title, openAt, closeAt, linkType, link, id, image, imageUrl, priority, createdAt,
           updatedAt)
};

class ExternalLinkApiService : public FeatureService {
  public:
    Records<ExternalLink> ExternalLinks;

    Task<bool> GetExternalLinksAsync();
};

}  // namespace game
