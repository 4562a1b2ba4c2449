#include "demo/server/Routes.h"

namespace demo {

namespace {

constexpr auto Open = Access::Open, LoggedIn = Access::LoggedIn;

constexpr Route routes[] = {
    {"POST", "api/env", Open, Env},
    {"POST", "api/createplayer", Open, CreatePlayer},
    {"POST", "api/login", Open, Login},
    {"GET", "api/resume", LoggedIn, Resume},
    {"GET", "api/players/me", LoggedIn, GetPlayer},
    {"DELETE", "api/players/me", LoggedIn, DeletePlayer},
    {"PUT", "api/profiles", LoggedIn, UpdateProfile},
    {"POST", "api/social/kesta/auth", Open, StartSignIn},
    {"POST", "api/social/kesta/link", LoggedIn, LinkAccount},
    {"POST", "api/social/kesta/migrate", Open, MigrateAccount},

    {"POST", "api/game/play", LoggedIn, PlayLive},
    {"POST", "api/game/continue", LoggedIn, ContinueLive},
    {"POST", "api/game/retry", LoggedIn, RetryLive},
    {"POST", "api/game/retire", LoggedIn, RetireLive},
    {"POST", "api/game/finish", LoggedIn, FinishLive},
    {"GET", "api/supporters", LoggedIn, GetSupporters},
    {"GET", "api/supporters/first", LoggedIn, GetFirstSupporter},

    {"POST", "api/cards/{}/enhance", LoggedIn, EnhanceCard},
    {"POST", "api/cards/{}/enhanceskill", LoggedIn, EnhanceSkill},
    {"POST", "api/cards/{}/limitbreak", LoggedIn, LimitBreak},
    {"PUT", "api/decks/{}", LoggedIn, SaveDeck},
    {"POST", "api/decks/{}/auto", LoggedIn, FormDeck},
    {"DELETE", "api/decks/{}", LoggedIn, DeleteDeck},

    {"POST", "api/characters/{}/rank/recv", LoggedIn, ReceiveRankReward},
    {"POST", "api/charactervoices/{}/play", LoggedIn, PlayVoice},
    {"GET", "api/characterorders", LoggedIn, GetOrders},
    {"POST", "api/characterorders/{}/{}/recv", LoggedIn, ReceiveOrder},
    {"POST", "api/characters/{}/orders/all/recv", LoggedIn, ReceiveAllOrders},
    {"GET", "api/badges/characters", LoggedIn, GetArtistBadges},

    {"GET", "api/missions", LoggedIn, GetMissions},
    {"POST", "api/missions/all/recv", LoggedIn, ReceiveAllMissions},
    {"POST", "api/missions/achieved", LoggedIn, ReportMission},
    {"POST", "api/missions/{}/recv", LoggedIn, ReceiveMission},
    {"GET", "api/loginbonuses", LoggedIn, GetLoginBonuses},
    {"POST", "api/loginbonuses/{}/recv", LoggedIn, ReceiveLoginBonus},
    {"GET", "api/gifts", LoggedIn, GetGifts},
    {"POST", "api/gifts/recv", LoggedIn, ReceiveGifts},

    {"GET", "api/gachas", LoggedIn, GetDraws},
    {"GET", "api/gachas/{}/rate", LoggedIn, GetDrawRates},
    {"POST", "api/gachas/{}/play", LoggedIn, PlayDraw},
    {"POST", "api/exchange", LoggedIn, Exchange},
    {"POST", "api/exchangelivetickets", LoggedIn, BuyLiveTickets},

    {"GET", "api/friends", LoggedIn, GetFriends},
    {"GET", "api/friends/{}", LoggedIn, GetFriendProfile},
    {"DELETE", "api/friends/{}", LoggedIn, RemoveFriend},
    {"POST", "api/friends/{}/request", LoggedIn, SendFriendRequest},
    {"DELETE", "api/friends/{}/request", LoggedIn, CancelFriendRequest},
    {"POST", "api/friends/{}/approve", LoggedIn, ApproveFriend},
    {"DELETE", "api/friends/{}/approval", LoggedIn, RejectFriend},

    {"GET", "api/events/rankings/me", LoggedIn, GetMyRankings},
    {"GET", "api/events/{}/ranking/top", LoggedIn, GetTopRanking},
    {"GET", "api/events/{}/ranking/me", LoggedIn, GetMyRanking},

    {"POST", "api/tutorials/{}", LoggedIn, AdvanceTutorial},
    {"POST", "api/initname", LoggedIn, EnterName},
    {"POST", "api/tutorialcards/{}/recv", LoggedIn, ReceiveTutorialCard},
    {"POST", "api/tutorialgacha/play", LoggedIn, PlayTutorialDraw},
    {"GET", "api/tutorialgacha/result", LoggedIn, GetTutorialDraw},
    {"POST", "api/tutorialgacha/end", LoggedIn, EndTutorialDraw},
    {"POST", "api/stories/{}/start", LoggedIn, StartStory},
    {"POST", "api/stories/{}/play", LoggedIn, PlayStory},

    {"GET", "api/home", LoggedIn, GetHome},
    {"GET", "api/titles", LoggedIn, GetTitles},
    {"GET", "api/news", LoggedIn, GetNews},
    {"GET", "api/externallinks", LoggedIn, GetExternalLinks},
};

// Takes the text up to the next "/" off the front.
std::string_view NextPart(std::string_view& path) {
    auto part = path.substr(0, path.find('/'));
    path.remove_prefix(std::min(path.size(), part.size() + 1));
    return part;
}

}  // namespace

std::optional<std::vector<std::string>> Route::Match(std::string_view asked, std::string_view from) const {
    if (asked != method) return {};
    std::vector<std::string> names;
    auto pattern = path;
    while (!pattern.empty() || !from.empty()) {
        auto expected = NextPart(pattern), part = NextPart(from);
        if (part.empty() || (expected != "{}" && expected != part)) return {};
        if (expected == "{}") names.emplace_back(part);
    }
    return names;
}

Destination FindRoute(std::string_view method, std::string_view path) {
    for (auto& route : routes)
        if (auto names = route.Match(method, path)) return {&route, std::move(*names)};
    return {};
}

}  // namespace demo
