// The home screen's notices and badges, titles, news, links, and the player's own profile.
#include "demo/server/Gifts.h"
#include "demo/server/Maintenance.h"
#include "demo/server/Names.h"
#include "demo/server/People.h"
#include "demo/server/Progress.h"
#include "demo/server/Routes.h"

namespace demo {

namespace {

// A notice as the game gets it. Banners, announcements, news and links each use some of the members.
struct Notice {
    std::string id, title, text, tag, subTag, openAt, closeAt, linkType, link, linkButton, imageUrl, bannerUrl,
        bottomText, relationId, description;
    int priority = 0;
    bool isRedisplay = false;
    FIELDS(Notice, (), id, title, text, tag, subTag, openAt, closeAt, linkType, link, linkButton, imageUrl, bannerUrl,
           bottomText, relationId, description, priority, isRedisplay)
};

std::vector<Notice> OpenNotices(const Call& call, const std::vector<NoticeRow>& rows) {
    std::vector<Notice> open;
    for (auto& row : rows)
        if (IsOpen(row.open_at, row.close_at, call.now))
            open.push_back({row.id, row.title, row.text, row.tag, row.sub_tag, row.open_at, row.close_at, row.link_type,
                            row.link, row.link_button, call.PictureUrl(row.image), call.PictureUrl(row.image),
                            row.bottom_text, row.relation_id, row.description, row.priority, row.is_redisplay});
    std::stable_sort(open.begin(), open.end(), [](auto& a, auto& b) { return a.priority > b.priority; });
    return open;
}

struct MissionBadge {
    int normal = 0, daily = 0, event = 0;
    FIELDS(MissionBadge, (), normal, daily, event)
};

struct Badge {
    int friends = 0, friendApprovals = 0, gifts = 0;
    MissionBadge missions;
    int stories = 0, products = 0;
    FIELDS(Badge, (), friends, friendApprovals, gifts, missions, stories, products)
};

Badge CountBadges(Call& call) {
    auto& player = call.Player();
    auto count = [&](const char* sql) { return int(call.database.Run(sql, player.Id())[0].Int(0)); };
    auto achieved = [&](std::string_view category) {
        auto missions = OpenMissions(player, category);
        return int(std::count_if(missions.begin(), missions.end(),
                                 [&](auto& mission) { return IsAchieved(player, mission); }));
    };
    Badge badge{
        .friends = count("SELECT COUNT(*) FROM friendships WHERE player = ? AND relation = 'friend' AND is_new = 1"),
        .friendApprovals = CountRelations(call, player.Id(), "approval"),
        .gifts = int(WaitingGifts(call)),
        .missions = {achieved("normal"), achieved("daily"), achieved("event")}};
    for (auto& scenario : player.scenarios)
        for (auto& story : scenario.stories) badge.stories += story.playedCount == 0;
    return badge;
}

constexpr long newsPerPage = 10;

}  // namespace

void GetHome(Call& call) {
    // News are for those who know what was there before.
    const bool isFirstDay = call.now < call.Player().FirstDay() + std::chrono::days(1);
    call.answer.Add("badge", CountBadges(call))
        .Add("announcements", isFirstDay ? std::vector<Notice>() : OpenNotices(call, call.world.announcements))
        .Add("banners", OpenNotices(call, call.world.banners))
        .Add("buttons", OpenNotices(call, call.world.linkButtons))
        .Add("maintenance", FindMaintenance(call));
}

// Seen once, a title is new no more.
void GetTitles(Call& call) {
    call.answer.Add("titles", call.Player().titles);
    for (auto& title : call.Player().titles) title.isNew = false;
}

void GetNews(Call& call) {
    auto news = OpenNotices(call, call.world.news);
    if (auto category = call.Query("category"); !category.empty())
        std::erase_if(news, [&](auto& entry) { return entry.tag != category; });
    long total = long(news.size()), page = call.Count("page", mostPages);
    auto first = news.begin() + std::min(total, (page - 1) * newsPerPage);
    call.answer.AddPage(page, newsPerPage, total,
                        std::vector(first, first + std::min(news.end() - first, newsPerPage)));
}

void GetExternalLinks(Call& call) { call.answer.Add("externalLinks", OpenNotices(call, call.world.externalLinks)); }

void UpdateProfile(Call& call) {
    auto& player = call.Player();
    auto& body = call.body;
    // Only what is new: who was called so before the rules changed may still wear another title.
    if (auto& name = body["name"].Text(); name != player.player.name) player.player.name = CheckName(call.world, name);
    if (auto& text = body["profile"].Text(); text != player.player.profile)
        player.player.profile = CheckProfile(call.world, text);
    player.player.mainCardId = player.OwnCard(body["mainCardId"].Text()).cardId;
    player.player.supportCardId = player.OwnCard(body["supportCardId"].Text()).cardId;
    for (auto& title : player.titles) title.slot = 0;
    for (auto& card : player.cards) card.homeSlot = 0;
    for (int slot : {1, 2, 3})
        if (auto& id = body["titleId" + std::to_string(slot)].Text(); !id.empty()) {
            auto* title = FindBy(player.titles, &Title::titleId, id);
            if (!title) throw Refusal{"NOT_FOUND"};
            title->slot = slot;
            title->isNew = false;
        }
    for (int slot : {2, 3, 4})
        if (auto& id = body["homeCardId" + std::to_string(slot)].Text(); !id.empty())
            player.OwnCard(id).homeSlot = slot;
    call.answer.Add("player", player.player).Add("cards", player.cards).Add("titles", player.titles);
}

}  // namespace demo
