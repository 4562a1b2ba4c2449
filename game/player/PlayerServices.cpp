/*
 * Puts the player's data service and the feature services into one container. BindPlayerServices
 * names the types in a single list, and BindAll turns that list into one Bind call for each. A new
 * service of this kind needs its header included here and its type added to the list.
 */
#include "game/player/PlayerServices.h"

#include "game/player/BadgeApiService.h"
#include "game/player/CardGrowthApiService.h"
#include "game/player/CharacterApiService.h"
#include "game/player/CharacterOrderApiService.h"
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
#include "game/player/ResumeApiService.h"
#include "game/player/StoryApiService.h"
#include "game/player/SupporterApiService.h"
#include "game/player/TitleApiService.h"
#include "game/player/TutorialApiService.h"
#include "game/player/TutorialService.h"

namespace game {

namespace {
// The fold over the comma operator keeps the order of the list: PlayerDataService is bound first,
// then LiveApiService, and so on to the last. An empty list would bind nothing.
template <class... Services>
void BindAll(Container& services) {
    (services.Bind<Services>(), ...);
}
}  // namespace

void BindPlayerServices(Container& services) {
    BindAll<PlayerDataService, LiveApiService, SupporterApiService, ResumeApiService, FriendApiService,
            MissionApiService, LoginBonusApiService, GiftApiService, HomeApiService, BadgeApiService, TitleApiService,
            NewsApiService, ExternalLinkApiService, CardGrowthApiService, DeckApiService, CharacterApiService,
            CharacterOrderApiService, GachaApiService, ExchangeApiService, LiveTicketApiService, TutorialApiService,
            TutorialService, StoryApiService, EventRankingApiService>(services);
}

}  // namespace game
