// Every request that the game can send, and the function that answers it.
#pragma once

#include "demo/server/Call.h"

namespace demo {

enum class Access { Open, LoggedIn };

struct Route {
    std::string_view method;
    std::string_view path;  // "{}" stands for any one part
    Access access;
    void (*answer)(Call&);

    std::optional<std::vector<std::string>> Match(std::string_view method, std::string_view path) const;
};

// The first route that fits, with the open parts of its path.
struct Destination {
    const Route* route = nullptr;
    std::vector<std::string> names;
};
Destination FindRoute(std::string_view method, std::string_view path);

// Session.cpp
void Env(Call&);
void CreatePlayer(Call&);
void Login(Call&);
void Resume(Call&);
void GetPlayer(Call&);
void DeletePlayer(Call&);
// SignIn.cpp
void StartSignIn(Call&);
void LinkAccount(Call&);
void MigrateAccount(Call&);
// Lives.cpp
void PlayLive(Call&);
void ContinueLive(Call&);
void RetryLive(Call&);
void RetireLive(Call&);
void FinishLive(Call&);
// Cards.cpp
void EnhanceCard(Call&);
void EnhanceSkill(Call&);
void LimitBreak(Call&);
void SaveDeck(Call&);
void FormDeck(Call&);
void DeleteDeck(Call&);
// Artists.cpp
void ReceiveRankReward(Call&);
void PlayVoice(Call&);
void GetOrders(Call&);
void ReceiveOrder(Call&);
void ReceiveAllOrders(Call&);
void GetArtistBadges(Call&);
// Missions.cpp
void GetMissions(Call&);
void ReceiveMission(Call&);
void ReceiveAllMissions(Call&);
void ReportMission(Call&);
void GetLoginBonuses(Call&);
void ReceiveLoginBonus(Call&);
// Gifts.cpp
void GetGifts(Call&);
void ReceiveGifts(Call&);
// Draws.cpp
void GetDraws(Call&);
void GetDrawRates(Call&);
void PlayDraw(Call&);
// Shop.cpp
void Exchange(Call&);
void BuyLiveTickets(Call&);
// Friends.cpp
void GetFriends(Call&);
void GetFriendProfile(Call&);
void SendFriendRequest(Call&);
void CancelFriendRequest(Call&);
void ApproveFriend(Call&);
void RejectFriend(Call&);
void RemoveFriend(Call&);
void GetSupporters(Call&);
void GetFirstSupporter(Call&);
// Rankings.cpp
void GetTopRanking(Call&);
void GetMyRanking(Call&);
void GetMyRankings(Call&);
// Tutorial.cpp
void AdvanceTutorial(Call&);
void EnterName(Call&);
void ReceiveTutorialCard(Call&);
void PlayTutorialDraw(Call&);
void GetTutorialDraw(Call&);
void EndTutorialDraw(Call&);
// Stories.cpp
void StartStory(Call&);
void PlayStory(Call&);
// Home.cpp
void GetHome(Call&);
void GetTitles(Call&);
void GetNews(Call&);
void GetExternalLinks(Call&);
void UpdateProfile(Call&);

}  // namespace demo
