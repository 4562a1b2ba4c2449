// Sends the game server's requests one by one, through the services that the game uses itself. What they are about
// comes from the tables and from what the player has.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/player/BadgeApiService.h"
#include "game/player/CardGrowthApiService.h"
#include "game/player/CharacterApiService.h"
#include "game/player/DeckApiService.h"
#include "game/player/EventRankingApiService.h"
#include "game/player/ExchangeApiService.h"
#include "game/player/ExternalLinkApiService.h"
#include "game/player/FriendApiService.h"
#include "game/player/GachaApiService.h"
#include "game/player/GiftApiService.h"
#include "game/player/HomeApiService.h"
#include "game/player/LiveApiService.h"
#include "game/player/LiveTicketApiService.h"
#include "game/player/LoginBonusApiService.h"
#include "game/player/MissionApiService.h"
#include "game/player/NewsApiService.h"
#include "game/player/StoryApiService.h"
#include "game/player/SupporterApiService.h"
#include "game/player/TitleApiService.h"
#include "game/player/TutorialApiService.h"
#include "game/rules/ExchangeMenuService.h"
#include "game/server/SessionService.h"

namespace game {

class ApiTesterModel : public ScreenPresenter {
  public:
    ApiTesterModel();

    struct ServerApi {
        std::string name;
        // What it is about, such as a card. An empty one: there is nothing to send it for.
        std::function<std::string()> subject;
        std::function<Task<bool>(const std::string& subject)> send;
    };
    const std::vector<ServerApi>& ServerApis() const { return _apis; }
    // False when nothing was sent, or the server has refused it. Unknown names do nothing.
    Task<bool> CallServerApiAsync(std::string name);

  private:
    void Add(std::string name, std::function<Task<bool>()> send);
    void Add(std::string name, std::function<std::string()> subject,
             std::function<Task<bool>(const std::string& subject)> send);
    void AddCards();
    void AddDecksAndEvents();
    void AddFriends();
    void AddDrawsAndLives();
    void AddReceipts();
    void AddStories();

    Task<bool> DeletePlayerAsync();

    std::string CardToTrain(std::string_view itemCategory) const;
    std::vector<ItemCosts> Training(std::string_view itemCategory) const;
    RowPtr<CardRankEntity> NextRank(const Card& card) const;
    std::string LastDeckNo() const;
    std::string ProductToBuy() const;
    std::string DrawToPay() const;

    std::vector<ServerApi> _apis;

    Inject<SessionService> _session;
    Inject<PlayerDataService> _player;
    Inject<BadgeApiService> _badges;
    Inject<CardGrowthApiService> _growth;
    Inject<CharacterApiService> _characters;
    Inject<DeckApiService> _decks;
    Inject<EventRankingApiService> _rankings;
    Inject<ExchangeApiService> _exchange;
    Inject<ExchangeMenuService> _shops;
    Inject<ExternalLinkApiService> _links;
    Inject<FriendApiService> _friends;
    Inject<GachaApiService> _gachas;
    Inject<LiveApiService> _lives;
    Inject<GiftApiService> _gifts;
    Inject<HomeApiService> _home;
    Inject<LoginBonusApiService> _loginBonuses;
    Inject<MissionApiService> _missions;
    Inject<NewsApiService> _news;
    Inject<LiveTicketApiService> _tickets;
    Inject<StoryApiService> _stories;
    Inject<SupporterApiService> _supporters;
    Inject<TitleApiService> _titles;
    Inject<TutorialApiService> _tutorial;
};

}  // namespace game
