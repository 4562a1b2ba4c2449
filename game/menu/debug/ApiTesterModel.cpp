#include "game/menu/debug/ApiTesterModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ApiTesterModel>(); });

namespace {

// Of the first entry that fits; empty when there is none.
template <class List, class Id, class Fits>
std::string FirstId(const List& list, Id id, Fits fits) {
    const auto found = std::ranges::find_if(list, [&](const auto& entry) { return fits(*entry); });
    if (found == std::ranges::end(list)) return "";
    if constexpr (requires { std::to_string((**found).*id); }) return std::to_string((**found).*id);
    else return (**found).*id;
}
template <class List, class Id>
std::string FirstId(const List& list, Id id) {
    return FirstId(list, id, [](const auto&) { return true; });
}

}  // namespace

// ---- The requests, in the order of their paths

ApiTesterModel::ApiTesterModel() {
    Add("DeletePlayer", [this] { return DeletePlayerAsync(); });
    Add("PlayersMe", [this] { return _player->RefreshPlayerAsync(); });
    Add("Profiles", [this] { return _player->UpdateProfileAsync(_player->BuildProfileParam()); });
    Add("BadgeCharacters", [this] { return _badges->GetCharacterBadgesAsync(); });
    AddCards();
    AddDecksAndEvents();
    AddFriends();
    AddDrawsAndLives();
    AddReceipts();
    AddStories();
}

void ApiTesterModel::AddCards() {
    Add("CardsEnhance", [this] { return CardToTrain(ConstantList::ITEM_CARD_EXP); },
        [this](auto& card) { return _growth->EnhanceAsync(card, Training(ConstantList::ITEM_CARD_EXP)); });
    Add("CardsLimitBreak",
        [this] {
            return FirstId(_player->PlayerState.Get()->cards, &Card::cardId, [this](const Card& card) {
                const auto next = NextRank(card);
                return next && _player->GetPieceCount(card.cardId) >= next->piece_count;
            });
        },
        [this](auto& card) {
            const int pieces = NextRank(*_player->FindCard(card))->piece_count;
            return _growth->LimitBreakAsync(card, _player->BuildPieceCost(card, pieces), {_player->BuildGoldCost(1)});
        });
    Add("CardsEnhanceSkill", [this] { return CardToTrain(ConstantList::ITEM_SKILL_EXP); },
        [this](auto& card) { return _growth->EnhanceSkillAsync(card, Training(ConstantList::ITEM_SKILL_EXP)); });
    Add("CharactersRankRecv",
        [this] {
            return FirstId(_player->PlayerState.Get()->characters, &Character::characterId,
                           [](const Character& artist) { return artist.rank > artist.lastRewardRank; });
        },
        [this](auto& artist) { return _characters->ReceiveRankRewardAsync(artist); });
    Add("CharactervoicesPlay",
        [this] { return FirstId(_player->PlayerState.Get()->characterVoices, &CharacterVoice::characterVoiceId); },
        [this](auto& voice) { return _characters->PlayCharacterVoiceAsync(voice); });
}

void ApiTesterModel::AddDecksAndEvents() {
    const auto event = [this] {
        return FirstId(_master->events.GetByNowTime(), &EventEntity::id, [](const EventEntity& row) {
            return row.type == ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING;
        });
    };
    Add("DecksPut", [this] { return LastDeckNo(); },
        [this](auto& no) { return _decks->SaveDeckAsync(1, "test deck 1", _player->GetDeckCardIds(std::stoi(no))); });
    Add("DecksDelete", [this] { return LastDeckNo(); },
        [this](auto& no) { return _decks->DeleteDeckAsync(std::stoi(no)); });
    Add("DecksAuto", [this] { return _decks->AutoFormDeckAsync(10, false, false, "", ""); });
    Add("EventsRankingTop", event, [this](auto& id) { return _rankings->GetTopRankingAsync(id); });
    Add("EventsRankingMe", event, [this](auto& id) { return _rankings->GetMyRankingAsync(id); });
    Add("EventsRankingHistory", [this] { return _rankings->GetMyRankingsAsync(); });
    Add("Exchange", [this] { return ProductToBuy(); },
        [this](auto& product) { return _exchange->ExchangeAsync(product, 1); });
    Add("ExchangeLiveTickets", [this] { return _tickets->ExchangeLiveTicketsAsync(2); });
    Add("ExternalLink", [this] { return _links->GetExternalLinksAsync(); });
}

void ApiTesterModel::AddFriends() {
    const auto asked = [this] {
        return FirstId(_friends->PendingFriends, &Friend::id,
                       [](const Friend& other) { return other.friendType == ConstantList::FRIEND_TYPE_REQUEST; });
    };
    // Who has many friends finds no others among the supporters, but among the last of the best.
    const auto stranger = [this] {
        const auto isStranger = [](auto& other) { return other.friendType == ConstantList::FRIEND_TYPE_GUEST; };
        const std::string supporter = FirstId(_supporters->Supporters, &Supporter::id, isStranger);
        Records<RankingPlayer> players = _rankings->TopPlayers;
        std::ranges::reverse(players);
        return supporter.empty() ? FirstId(players, &RankingPlayer::id, isStranger) : supporter;
    };
    const auto other = [this] { return FirstId(_friends->Friends, &Friend::id); };
    Add("Friends", [this] { return _friends->GetFriendsAsync(false); });
    Add("FriendsPending", [this] { return _friends->GetFriendsAsync(true); });
    Add("FriendProfile", other, [this](auto& id) { return _friends->GetFriendProfileAsync(std::stoull(id), false); });
    Add("FriendsDelete", other, [this](auto& id) { return _friends->RemoveFriendAsync(std::stoull(id)); });
    Add("FriendsRequestPost", stranger, [this](auto& id) { return _friends->SendFriendRequestAsync(std::stoull(id)); });
    Add("FriendsRequestDelete", asked,
        [this](auto& id) { return _friends->CancelFriendRequestAsync(std::stoull(id)); });
}

void ApiTesterModel::AddDrawsAndLives() {
    Add("Gachas", [this] { return _gachas->GetGachasAsync(); });
    Add("GachasRate", [this] { return FirstId(_master->gachas.GetByNowTime(), &GachaEntity::id); },
        [this](auto& draw) { return _gachas->GetGachaRatesAsync(draw); });
    Add("GachasPlay", [this] { return DrawToPay(); },
        [this](auto& way) {
            const int orbs = _master->gachaDetails.GetById(way)->use_count;
            return _gachas->PlayGachaAsync(way, 1, _player->BuildOrbSpend(uint64_t(orbs)));
        });
    Add("GamePlay", [this] { return FirstId(_master->musicLevels.GetAll(), &MusicLevelEntity::id); },
        [this](auto& level) { return _lives->StartLiveAsync(level, 0, 1); });
    const auto running = [this] { return _lives->PlayId == 0 ? "" : std::to_string(_lives->PlayId); };
    Add("GameContinue", running, [this](auto&) { return _lives->ContinueAsync(0); });
    Add("GameRetire", running, [this](auto&) { return _lives->RetireAsync(); });
    Add("GameRetry", running, [this](auto&) { return _lives->RetryAsync(); });
    Add("GameFinish", running, [this](auto&) { return _lives->FinishLiveAsync(); });
}

void ApiTesterModel::AddReceipts() {
    const std::string daily(ConstantList::MISSION_DAILY);
    Add("Gifts", [this] { return _gifts->GetGiftsAsync(1, false); });
    Add("GiftsRecv", [this] { return _gifts->GiftPage ? FirstId(_gifts->GiftPage->data, &Gift::logId) : ""; },
        [this](auto& gift) { return _gifts->ReceiveGiftAsync(std::stoull(gift)); });
    Add("GiftsAllRecv", [this] { return _gifts->ReceiveAllGiftsAsync(); });
    Add("Home", [this] { return _home->GetHomeAsync(); });
    Add("LoginBonuses", [this] { return _loginBonuses->GetLoginBonusesAsync(); });
    Add("LoginBonusesRecv", [this] { return FirstId(_loginBonuses->LoginBonuses, &LoginBonus::id); },
        [this](auto& bonus) { return _loginBonuses->ReceiveLoginBonusAsync(bonus); });
    Add("Missions", [this, daily] { return _missions->GetMissionsAsync(daily, true); });
    Add("MissionsRecv",
        [this] {
            return FirstId(_missions->Missions, &Mission::missionId, [this](const Mission& mission) {
                const auto row = _master->missions.GetById(mission.missionId);
                return mission.receivedAt.empty() && row && mission.progress >= row->target;
            });
        },
        [this](auto& mission) { return _missions->ReceiveMissionRewardAsync(mission, true); });
    Add("MissionsAllRecv", [this, daily] { return _missions->ReceiveAllMissionRewardsAsync(daily, true); });
    Add("News", [this] { return _news->GetNewsAsync("", 1); });
}

void ApiTesterModel::AddStories() {
    const auto story = [this] {
        for (const auto& scenario : _player->PlayerState.Get()->scenarios)
            if (!scenario->stories.empty()) return scenario->stories.front()->storyId;
        return std::string();
    };
    Add("StoriesStart", story, [this](auto& id) { return _stories->StartStoryAsync(id); });
    Add("StoriesPlay", story, [this](auto& id) { return _stories->PlayStoryAsync(id, false); });
    Add("Supporters", [this] { return _supporters->GetSupportersAsync(); });
    Add("Titles", [this] { return _titles->GetTitlesAsync(); });
    Add("Tutorials", [this] { return _tutorial->AdvanceStepAsync(1000); });
    Add("TutorialsRecv",
        [this] {
            return _player->IsInTutorial() ? FirstId(_master->characters.GetAll(), &CharacterEntity::tutorial_card_id)
                                           : "";
        },
        [this](auto& card) { return _tutorial->ReceiveTutorialCardAsync(card); });
}

void ApiTesterModel::Add(std::string name, std::function<Task<bool>()> send) {
    _apis.push_back({std::move(name), {}, [send = std::move(send)](auto&) { return send(); }});
}
void ApiTesterModel::Add(std::string name, std::function<std::string()> subject,
                         std::function<Task<bool>(const std::string& subject)> send) {
    _apis.push_back({std::move(name), std::move(subject), std::move(send)});
}

Task<bool> ApiTesterModel::CallServerApiAsync(std::string name) {
    const auto api = std::ranges::find(_apis, name, &ServerApi::name);
    if (api == _apis.end()) co_return false;
    const std::string subject = api->subject ? api->subject() : "";
    if (api->subject && subject.empty()) co_return false;
    co_return co_await api->send(subject);
}

// ---- A new player. Whatever fails has told so itself, and leaves no further step to take.

Task<bool> ApiTesterModel::DeletePlayerAsync() {
    if (co_await ShowCommonDialogAsync("DEB01_01_01") != 1) co_return false;
    if (!co_await _session->ResetAccountAsync()) co_return false;
    if (!co_await _session->StartAsync()) co_return false;
    co_await _session->LoadClientMasterAsync();
    if (!co_await _session->LoginAsync() || !co_await _player->RefreshPlayerAsync()) co_return false;
    co_await ShowCommonDialogAsync("DEB01_01_02");
    co_return true;
}

// ---- What requests are about

static bool IsOwned(const PlayerDataService& player, const ItemEntity& item, std::string_view category) {
    return item.category == category && player.GetItemCount(item.id) > 0;
}

std::string ApiTesterModel::CardToTrain(std::string_view itemCategory) const {
    return Training(itemCategory).empty() ? "" : FirstId(_player->PlayerState.Get()->cards, &Card::cardId);
}

std::vector<ItemCosts> ApiTesterModel::Training(std::string_view itemCategory) const {
    const std::string item = FirstId(_master->items.GetAll(), &ItemEntity::id,
                                     [&](const ItemEntity& row) { return IsOwned(*_player, row, itemCategory); });
    if (item.empty()) return {};
    return {_player->BuildItemCost(item, 1), _player->BuildGoldCost(1)};
}

RowPtr<CardRankEntity> ApiTesterModel::NextRank(const Card& card) const {
    const auto row = _master->cards.GetById(card.cardId);
    for (const auto& rank : _master->cardRanks.GetByRarity(row ? row->rarity : -1))
        if (rank->rank == card.rank + 1) return rank;
    return nullptr;
}

// Others see the first one: it can't be deleted.
std::string ApiTesterModel::LastDeckNo() const {
    int last = 1;
    for (const auto& deck : _player->PlayerState.Get()->decks) last = std::max(last, deck->no);
    return last > 1 ? std::to_string(last) : "";
}

std::string ApiTesterModel::ProductToBuy() const {
    for (const auto& shop : _master->exchanges.GetAll())
        for (const ExchangeProductData& product : _shops->BuildProducts(shop->id))
            if (!product.isShort && !product.IsSoldOut()) return product.productId;
    return "";
}

std::string ApiTesterModel::DrawToPay() const {
    for (const auto& draw : _master->gachas.GetByNowTime()) {
        const std::string way =
            FirstId(_master->gachaDetails.GetbyGachaId(draw->id), &GachaDetailEntity::id, [this](const auto& row) {
                return row.use_type == ConstantList::OBJECT_ORB &&
                       !_player->BuildOrbSpend(uint64_t(row.use_count)).empty();
            });
        if (!way.empty()) return way;
    }
    return "";
}

}  // namespace game
