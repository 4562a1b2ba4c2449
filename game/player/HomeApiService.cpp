/*
 * Fetches what the home screen shows and keeps the counts on the menu's badges. A fetch replaces
 * all of it at once, while UpdateMissionBadge recounts a single category from a list the caller
 * has. Both raise BadgeChanged last, so listeners read the new numbers.
 */
#include "game/player/HomeApiService.h"

namespace game {

namespace {
struct Home : GetRequest {
    struct Response : BaseResponse {
        Badge badge;
        Records<Announcement> announcements;
        Records<Banner> banners;
        Records<HomeLinkButton> buttons;
        Maintenance maintenance;
        FIELDS(Response, (BaseResponse), badge, announcements, banners, buttons, maintenance)
    };
    REQUEST(Home)
};
}  // namespace

Task<bool> HomeApiService::GetHomeAsync() {
    return Send(New<Home>(), [this](const Home::Response& answer) {
        Badge = answer.badge;
        Announcements = answer.announcements;
        Banners = answer.banners;
        LinkButtons = answer.buttons;
        Maintenance = answer.maintenance;
        BadgeChanged.Raise();
    });
}

void HomeApiService::UpdateMissionBadge(std::string_view category, const Records<Mission>& missions) {
    int waiting = int(std::ranges::count_if(missions, [&](auto& mission) {
        auto row = _master->missions.GetById(mission->missionId);
        // With a target of 5, progress 5 counts and 4 doesn't. A mission without a master row is
        // left out, as its target is unknown.
        return mission->receivedAt.empty() && row && mission->progress >= row->target;
    }));
    if (category == ConstantList::MISSION_NORMAL) Badge.missions.normal = waiting;
    if (category == ConstantList::MISSION_DAILY) Badge.missions.daily = waiting;
    if (category == ConstantList::MISSION_EVENT) Badge.missions.event = waiting;
    BadgeChanged.Raise();
}

}  // namespace game
