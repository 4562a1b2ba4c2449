// The one copy of the player's state that all screens read, and what the player was given last.
//
//   _player->PlayerState.Subscribe(this, [this](auto&) { ShowCounts(); });
//   _plan.gold = _player->GetGoldCount();
//
// The services of the features put what their answers hold into it and then call NotifyChanged once.
#pragma once

#include "engine/core/Event.h"
#include "game/master/MasterSubSystem.h"
#include "game/master/MasterUtility.h"
#include "game/player/FeatureService.h"
#include "game/player/PlayerRecords.h"

namespace game {

// The profile as the player wants it.
struct ProfileParam {
    std::string name, profile, mainCardId, supportCardId;
    std::optional<std::string> titleId1, titleId2, titleId3;
    std::optional<std::string> homeCardId2, homeCardId3, homeCardId4;  // shown beside the main card
    FIELDS(ProfileParam, (), name, profile, mainCardId, supportCardId, titleId1, titleId2, titleId3, homeCardId2,
           homeCardId3, homeCardId4)
};

class PlayerDataService : public FeatureService {
  public:
    using State = std::shared_ptr<const PlayerResponse>;

    Observable<State> PlayerState;  // never without a value
    std::vector<GainedObject> GainedObjects;

    PlayerDataService() { ResetPlayerState(); }

    // ---- The server's state
    Task<bool> RefreshPlayerAsync();
    Task<bool> DeletePlayerAsync();
    Task<bool> UpdateProfileAsync(ProfileParam profile);
    ProfileParam BuildProfileParam() const;  // as it is now

    // ---- What the player has. No record: the player has none.
    RecordPtr<Card> FindCard(std::string_view cardId) const { return Find(_state->cards, cardId); }
    RecordPtr<Character> FindCharacter(std::string_view id) const { return Find(_state->characters, id); }
    RecordPtr<Deck> FindDeck(int deckNo) const { return Find(_state->decks, deckNo); }
    std::optional<std::string> GetDeckName(int deckNo) const;  // none: the player has given it none
    std::vector<std::string> GetDeckCardIds(int deckNo) const;
    Records<CharacterVoice> GetOwnedCharacterVoices(std::string_view characterId) const;
    bool IsInTutorial() const { return _state->player && _state->player->tutorialStep < 1000; }

    struct Orbs {
        uint64_t paid, free;
    };
    Orbs GetOrbCounts() const;
    int GetPieceCount(std::string_view cardId) const;
    uint32_t GetItemCount(std::string_view itemId) const;  // orbs too: "orb", "freeOrb", "paidOrb"
    uint32_t GetGoldCount() const { return GetItemCount(_master->constants.ITEM_ID_GOLD); }
    uint32_t GetLiveTicketCount() const { return GetItemCount(_master->constants.ITEM_ID_LIVE_TICKET); }

    // ---- Songs
    RecordPtr<Music> FindMusicRecord(std::string_view musicId, GameLevel level) const;
    RecordPtr<Music> FindMusicRecordByLevelId(std::string_view levelId) const { return Find(_state->music, levelId); }
    // A difficulty opens with a good enough clear of the easier one.
    bool IsMusicLevelLocked(std::string_view musicId, GameLevel level) const;
    int GetComboRank(std::string_view musicId, GameLevel level);  // 0 to 4, the full combo
    int GetBestRank(std::string_view musicId) const;              // of all difficulties: 0 to 4, which is S

    // ---- Card power, alone and with what the card's artist adds
    int GetCardPower(std::string_view cardId, int level) const;
    int GetCardPowerWithBonus(std::string_view cardId, int level) const;
    int GetOwnedCardPower(std::string_view cardId) const;
    int GetOwnedCardPowerWithBonus(std::string_view cardId) const;
    float GetCharacterBonus(std::string_view cardId) const;  // a part of the power

    // ---- How to pay. An empty list: the player can't. Free orbs are spent first.
    Spending BuildOrbSpend(uint64_t amount) const;
    Spending BuildPaidOrbSpend(uint64_t amount) const;
    Spending BuildItemSpend(std::string_view itemId, uint32_t amount) const;
    // These don't ask whether the player has enough.
    ItemCosts BuildItemCost(std::string_view itemId, int amount) const;
    ItemCosts BuildGoldCost(int amount) const { return BuildItemCost(_master->constants.ITEM_ID_GOLD, amount); }
    PieceCosts BuildPieceCost(std::string_view cardId, int amount) const;

    // ---- Changes. Watchers hear of them at the next NotifyChanged.
    void NotifyChanged() { PlayerState.Publish(); }
    void ResetPlayerState() { Replace(std::make_shared<PlayerResponse>()); }
    // All that an answer brought; tells the watchers.
    void Apply(const ResultSet& answer);
    // The same without the list of gained things, and in silence.
    void MergeResult(const ResultSet& answer);

    // MergeRecords(&PlayerResponse::cards, answer.cards)
    template <class T>
    void MergeRecords(Records<T> PlayerResponse::*list, const Records<T>& records) {
        for (auto& record : records) Put((*_state).*list, record);
    }
    template <class T>
    void PutRecord(Records<T> PlayerResponse::*list, RecordPtr<T> record) {
        Put((*_state).*list, std::move(record));
    }
    void MergeStories(const Records<Story>& stories);
    void RemoveDeck(int deckNo);

    void SetGainedObjects(std::vector<GainedObject> objects) { GainedObjects = std::move(objects); }
    void SetPlayer(RecordPtr<Player> player);
    void SetProperties(RecordPtr<Properties> properties);
    void SetSupportCardId(const std::string& cardId);
    void SetTutorialStep(int step);
    void SetLastPlayedDeck(int deckNo);
    void SetCurrentSupporter(RecordPtr<Supporter> supporter) { _state->currentSupporter = std::move(supporter); }

  private:
    void Replace(std::shared_ptr<PlayerResponse> state);
    RowPtr<MusicLevelEntity> LevelRow(std::string_view musicId, GameLevel level) const;

    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _utility;
    std::shared_ptr<PlayerResponse> _state;  // what PlayerState shows
};

}  // namespace game
