// What the home screen shows around the player's own data.
#pragma once

#include "game/player/MissionApiService.h"
#include "game/server/SessionRequests.h"

namespace game {

// Finished missions whose reward waits, by category.
struct MissionBadge {
    int normal = 0, daily = 0, event = 0;
    FIELDS(MissionBadge, (), normal, daily, event)
};

// How many things wait behind each entry of the menu.
struct Badge {
    int friends = 0, friendApprovals = 0, gifts = 0;
    MissionBadge missions;
    int stories = 0, products = 0;
    int GetMissionsCount() const { return missions.normal + missions.daily + missions.event; }
    FIELDS(Badge, (), friends, friendApprovals, gifts, missions, stories, products)
};

// Shown by itself when the home screen opens.
struct Announcement {
    std::string title, text, openAt, closeAt;
    std::string linkType, link, linkButton;  // as with Banner; the caption of the button
    std::string id;
    int newAccountDisplayDays = 0;
    std::string image, imageUrl;
    int priority = 0;
    bool isRedisplay = false;
    std::string createdAt, updatedAt;
    FIELDS(Announcement, (), title, text, openAt, closeAt, linkType, link, linkButton, id, newAccountDisplayDays, image,
           imageUrl, priority, isRedisplay, createdAt, updatedAt)
};

struct Banner {
    std::string id, title;
    std::string tag;  // on which screens it shows
    std::string bottomText, openAt, closeAt, image;
    std::string linkType, link;  // "inApp": the code of a screen; "externalUrl": an address
    int priority = 0;
    std::string createdAt, updatedAt, imageUrl;
    std::string relationId;  // what the opened screen shall show
    FIELDS(Banner, (), id, title, tag, bottomText, openAt, closeAt, image, linkType, link, priority, createdAt,
           updatedAt, imageUrl, relationId)
};

struct HomeLinkButton {
    std::string description, link;
    int priority = 0;
    std::string imageUrl, openAt, closeAt;
    FIELDS(HomeLinkButton, (), description, link, priority, imageUrl, openAt, closeAt)
};

class HomeApiService : public FeatureService {
  public:
    game::Badge Badge;
    Event<> BadgeChanged;
    Records<Announcement> Announcements;
    Records<Banner> Banners;
    Records<HomeLinkButton> LinkButtons;
    game::Maintenance Maintenance;

    Task<bool> GetHomeAsync();
    // Counts one category anew; the server's number is from the last visit of the home screen.
    void UpdateMissionBadge(std::string_view category, const Records<Mission>& missions);

  private:
    Inject<MasterSubSystem> _master;
};

}  // namespace game
