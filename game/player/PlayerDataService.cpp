/*
 * Keeps the player's state in one shared PlayerResponse, answers questions about it and works out
 * what a payment would leave. A refresh swaps the whole state by Replace; other answers are merged
 * in record by record, and NotifyChanged then tells the watchers once. Questions read the state
 * together with the master data, and a thing without a record counts as not owned. The lists
 * change in place but their records don't: a change makes a copy and puts that in.
 */
#include "game/player/PlayerDataService.h"

#include "game/server/Request.h"

namespace game {

using Words = ConstantList;

namespace {

struct Players_Me : GetRequest {
    using Response = PlayerResponse;
    REQUEST(Players_Me)
    bool IsComplete() const override { return ResponseData->player != nullptr; }
};

struct Players_Me_Delete : DeleteRequest {
    REQUEST(Players_Me_Delete)
};

struct Profiles : PutRequest {
    ProfileParam Parameters;
    struct Response : BaseResponse {
        RecordPtr<Player> player;
        Records<Card> cards;
        Records<Title> titles;
        FIELDS(Response, (BaseResponse), player, cards, titles)
    };
    REQUEST(Profiles)
};

// A changed copy: others may hold the record itself.
template <class T, class Change>
RecordPtr<T> Changed(const RecordPtr<T>& record, Change change) {
    // With no record yet, the change starts from a default one, which is how MergeStories makes a
    // scenario that the state didn't hold. The copy is shallow: records in its lists are shared
    // with the old one.
    auto copy = record ? std::make_shared<T>(*record) : std::make_shared<T>();
    change(*copy);
    return copy;
}

}  // namespace

// ---- The server's state

Task<bool> PlayerDataService::RefreshPlayerAsync() {
    auto request = New<Players_Me>();
    // The request is captured because the state needs shared ownership of the answer, and the
    // handler gets only a reference.
    return Send(request, [this, request](PlayerResponse& answer) {
        answer.currentSupporter = nullptr;  // chosen anew for each live
        Replace(request->ResponseData);
    });
}

Task<bool> PlayerDataService::DeletePlayerAsync() {
    return Send(New<Players_Me_Delete>("api/players/me"), [](const BaseResponse&) {});
}

Task<bool> PlayerDataService::UpdateProfileAsync(ProfileParam profile) {
    auto request = New<Profiles>();
    request->Parameters = std::move(profile);
    return Send(
        request,
        [this](const Profiles::Response& answer) {
            SetPlayer(answer.player);
            // Merging touches just the records in the answer. A card or title that has lost its
            // slot keeps the old number here unless the answer brings it too.
            MergeRecords(&PlayerResponse::cards, answer.cards);
            MergeRecords(&PlayerResponse::titles, answer.titles);
            NotifyChanged();
        },
        Explain({{"INVALID_PLAYER_NAME", "D15_01_03"}, {"INVALID_PLAYER_PROFILE", "D15_01_05"}}));
}

ProfileParam PlayerDataService::BuildProfileParam() const {
    ProfileParam profile;
    if (auto& player = _state->player) {
        profile.name = player->name;
        profile.profile = player->profile;
        profile.mainCardId = player->mainCardId;
        profile.supportCardId = player->supportCardId;
    }
    // The slot number lies on the title, not on the player, so each slot is searched for. With
    // slots 1 and 3 worn, titleId2 stays empty.
    auto titleIn = [&](int slot) -> std::optional<std::string> {
        for (auto& title : _state->titles)
            if (title->slot == slot) return title->titleId;
        return {};
    };
    auto cardIn = [&](int slot) -> std::optional<std::string> {
        for (auto& card : _state->cards)
            if (card->homeSlot == slot) return card->cardId;
        return {};
    };
    profile.titleId1 = titleIn(1), profile.titleId2 = titleIn(2), profile.titleId3 = titleIn(3);
    profile.homeCardId2 = cardIn(2), profile.homeCardId3 = cardIn(3), profile.homeCardId4 = cardIn(4);
    return profile;
}

// ---- What the player has

std::optional<std::string> PlayerDataService::GetDeckName(int deckNo) const {
    // A deck that exists but has no name gives none; the default text is just for a number without
    // a deck.
    if (auto deck = FindDeck(deckNo)) return deck->name;
    return _utility->GetText("UI_TEXT_DEFAULT_DECK_NAME", TextArguments{deckNo});
}

std::vector<std::string> PlayerDataService::GetDeckCardIds(int deckNo) const {
    auto deck = FindDeck(deckNo);
    if (!deck) return {};
    return {deck->cardId1, deck->cardId2, deck->cardId3, deck->cardId4};
}

Records<CharacterVoice> PlayerDataService::GetOwnedCharacterVoices(std::string_view characterId) const {
    Records<CharacterVoice> owned;
    for (auto& row : _master->characterVoices.GetByCharacterId(characterId))
        if (auto voice = Find(_state->characterVoices, row->id)) owned.push_back(voice);
    return owned;
}

PlayerDataService::Orbs PlayerDataService::GetOrbCounts() const {
    auto& properties = _state->properties;
    return properties ? Orbs{properties->paidOrb, properties->freeOrb} : Orbs{0, 0};
}

int PlayerDataService::GetPieceCount(std::string_view cardId) const {
    // Put takes out records whose count falls to 0, so having no record means 0.
    auto piece = Find(_state->pieces, cardId);
    return piece ? piece->count : 0;
}

uint32_t PlayerDataService::GetItemCount(std::string_view itemId) const {
    auto [paid, free] = GetOrbCounts();
    if (itemId == Words::OBJECT_ORB) return uint32_t(paid + free);
    if (itemId == Words::OBJECT_FREE_ORB) return uint32_t(free);
    if (itemId == Words::OBJECT_PAID_ORB) return uint32_t(paid);
    auto item = Find(_state->items, itemId);
    return item ? item->count : 0;
}

// ---- Songs

RowPtr<MusicLevelEntity> PlayerDataService::LevelRow(std::string_view musicId, GameLevel level) const {
    return _master->musicLevels.GetByLevel(musicId, GameUtility::GetGameLevelName(level));
}

RecordPtr<Music> PlayerDataService::FindMusicRecord(std::string_view musicId, GameLevel level) const {
    auto row = LevelRow(musicId, level);
    return row ? FindMusicRecordByLevelId(row->id) : nullptr;
}

bool PlayerDataService::IsMusicLevelLocked(std::string_view musicId, GameLevel level) const {
    auto row = LevelRow(musicId, level);
    // A level without a row counts as open, and so does Level_1, whatever its row says.
    if (!row || !row->locked || level == GameLevel::Level_1) return false;
    auto easier = FindMusicRecord(musicId, GameUtility::GetEasierLevel(level));
    // With an unlock_score of 50000, a high score of 60000 without a clear stays locked, and so
    // does a clear with 49999; a clear with exactly 50000 opens the level.
    return !easier || easier->clearedCount < 1 || easier->highScore < row->unlock_score;
}

int PlayerDataService::GetComboRank(std::string_view musicId, GameLevel level) {
    auto record = FindMusicRecord(musicId, level);
    if (!record) return 0;
    // The thresholds are built before the rank is asked for, since the utility's GetComboRank is
    // handed the combo alone and not the song.
    int best = _utility->BuildComboThresholds(musicId, GameUtility::GetGameLevelIndex(level));
    // A full combo or a perfect play takes the top rank, whatever maxCombo says.
    bool isFull = record->fullComboCount > 0 || record->perfectCount > 0;
    return isFull ? best : _utility->GetComboRank(record->maxCombo);
}

int PlayerDataService::GetBestRank(std::string_view musicId) const {
    int best = 0;
    for (auto& row : _master->musicLevels.GetByMusicId(musicId))
        if (auto record = FindMusicRecordByLevelId(row->id))
            best = std::max(best, GameUtility::GetGameRankIndexByName(record->bestRank));
    return best;
}

// ---- Card power

int PlayerDataService::GetCardPower(std::string_view cardId, int level) const {
    auto status = _utility->GetCardStatus(cardId, level);
    return status.performance + status.stamina + status.technique;
}

float PlayerDataService::GetCharacterBonus(std::string_view cardId) const {
    auto card = _master->cards.GetById(cardId);
    // The bonus hangs on the rank of the card's character, not on owning the card. If the card's
    // row or the character's record is missing, it is 0.
    auto character = card ? FindCharacter(card->character_id) : nullptr;
    return character ? _utility->GetCharacterTotalBonus(character->characterId, character->rank) : 0;
}

int PlayerDataService::GetCardPowerWithBonus(std::string_view cardId, int level) const {
    int power = GetCardPower(cardId, level);
    // The bonus is rounded before it is added: a power of 1002 with a bonus of 0.25 gives 250.5,
    // which becomes 250, and so 1252.
    return power + int(std::nearbyint(GetCharacterBonus(cardId) * float(power)));  // halves to even
}

int PlayerDataService::GetOwnedCardPower(std::string_view cardId) const {
    auto card = FindCard(cardId);
    return card ? GetCardPower(cardId, card->level) : 0;
}

int PlayerDataService::GetOwnedCardPowerWithBonus(std::string_view cardId) const {
    auto card = FindCard(cardId);
    return card ? GetCardPowerWithBonus(cardId, card->level) : 0;
}

// ---- How to pay

namespace {
// The count pairs what is owned with what would be left, not with the price: 30 owned and 20 spent
// gives 30 and 10. Callers check first that owned covers amount, as the subtraction is unsigned.
UseObject<uint32_t> Spend(std::string_view type, uint64_t owned, uint64_t amount) {
    return {std::string(type), {}, {uint32_t(owned), uint32_t(owned - amount)}};
}
}  // namespace

Spending PlayerDataService::BuildOrbSpend(uint64_t amount) const {
    auto [paid, free] = GetOrbCounts();
    // The properties are asked for too because the counts read 0 without them, and an amount of 0
    // would then pass.
    if (!_state->properties || paid + free < amount) return {};
    // With 30 free and 50 paid, a price of 45 takes 30 free and 15 paid, leaving 0 and 35. A price
    // of 20 still lists the paid orbs, as 50 and 50.
    uint64_t fromFree = std::min(free, amount);
    return {Spend(Words::OBJECT_FREE_ORB, free, fromFree), Spend(Words::OBJECT_PAID_ORB, paid, amount - fromFree)};
}

Spending PlayerDataService::BuildPaidOrbSpend(uint64_t amount) const {
    uint64_t paid = GetOrbCounts().paid;
    if (!_state->properties || paid < amount) return {};
    return {Spend(Words::OBJECT_PAID_ORB, paid, amount)};
}

Spending PlayerDataService::BuildItemSpend(std::string_view itemId, uint32_t amount) const {
    auto item = Find(_state->items, itemId);
    if (!item || item->count < amount) return {};
    auto spend = Spend(Words::OBJECT_ITEM, item->count, amount);
    spend.id = itemId;
    return {spend};
}

ItemCosts PlayerDataService::BuildItemCost(std::string_view itemId, int amount) const {
    uint32_t owned = GetItemCount(itemId);
    return {std::string(itemId), {owned, owned - uint32_t(amount)}};
}

PieceCosts PlayerDataService::BuildPieceCost(std::string_view cardId, int amount) const {
    int owned = GetPieceCount(cardId);
    return {uint32_t(owned), uint32_t(owned - amount)};
}

// ---- Changes

void PlayerDataService::Replace(std::shared_ptr<PlayerResponse> state) {
    _state = std::move(state);
    // Both pointers now lead to one object, so later merges through _state show in PlayerState
    // even before NotifyChanged. Whoever kept the earlier State still sees the earlier object.
    PlayerState.Set(_state);
}

void PlayerDataService::Apply(const ResultSet& answer) {
    SetGainedObjects(answer.gainedObjects);
    MergeResult(answer);
    NotifyChanged();
}

void PlayerDataService::MergeResult(const ResultSet& answer) {
    SetProperties(answer.properties);
    MergeRecords(&PlayerResponse::characters, answer.characters);
    MergeRecords(&PlayerResponse::characterVoices, answer.characterVoices);
    MergeRecords(&PlayerResponse::cards, answer.cards);
    MergeRecords(&PlayerResponse::pieces, answer.pieces);
    MergeRecords(&PlayerResponse::items, answer.items);
    MergeRecords(&PlayerResponse::titles, answer.titles);
    MergeStories(answer.stories);
}

void PlayerDataService::MergeStories(const Records<Story>& stories) {
    for (auto& story : stories) {
        // An answer lists stories flat, while the state holds them within scenarios; the master
        // row tells which one. Stories without a row are passed over.
        auto row = _master->stories.GetByStoryId(story->storyId);
        if (!row) continue;
        // Two stories of one scenario in the same answer both stay, since the second search finds
        // the copy that the first put in.
        PutRecord(&PlayerResponse::scenarios,
                  Changed(Find(_state->scenarios, row->scenario_id), [&](Scenario& scenario) {
                      // Needed when the scenario was made just now, as Put finds records by this
                      // id.
                      scenario.id = row->scenario_id;
                      Put(scenario.stories, story);
                  }));
    }
}

void PlayerDataService::RemoveDeck(int deckNo) {
    // Put takes out only records with a count, and a deck has none, so decks are removed here.
    std::erase_if(_state->decks, [&](auto& deck) { return deck->no == deckNo; });
}

void PlayerDataService::SetPlayer(RecordPtr<Player> player) {
    if (player) _state->player = std::move(player);
}

void PlayerDataService::SetProperties(RecordPtr<Properties> properties) {
    if (properties) _state->properties = std::move(properties);
}

void PlayerDataService::SetSupportCardId(const std::string& cardId) {
    if (_state->player) SetPlayer(Changed(_state->player, [&](Player& player) { player.supportCardId = cardId; }));
}

void PlayerDataService::SetTutorialStep(int step) {
    SetPlayer(Changed(_state->player, [&](Player& player) { player.tutorialStep = step; }));
}

void PlayerDataService::SetLastPlayedDeck(int deckNo) {
    _state->lastPlayed = std::make_shared<LastPlayed>(LastPlayed{deckNo});
}

}  // namespace game
