// The last step before a live: with which deck, supporter and tickets the chosen song is played, what these bring, and
// the start.
#pragma once

#include "game/menu/live/LiveTicketSettingModel.h"
#include "game/menu/live/MusicSelectService.h"
#include "game/menu/parts/CardPresenter.h"
#include "game/menu/parts/LoginFollowUpService.h"
#include "game/menu/parts/SelectedDeck.h"
#include "game/play/LiveSessionRecord.h"
#include "game/play/screens/G91_02Model.h"
#include "game/player/FriendApiService.h"
#include "game/player/HomeApiService.h"
#include "game/player/MissionApiService.h"
#include "game/player/SupporterApiService.h"
#include "game/rules/DeckEvaluator.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

// Whether the player has chosen how many tickets the next live takes.
struct TicketChoice {
    bool isMade = false;
};

class LiveStartModel : public CardPresenter {
  public:
    const LiveSessionRecord& Record() const { return *_liveSession; }

    // Sees to it that somebody lends a card. False: the game returns to its title.
    Task<bool> EnsureSupporterAsync() { return _supporters->GetFirstSupportersAsync(); }
    // For the chosen song: with the deck that was played last, and one ticket unless the player has chosen a number.
    void PrepareScreen();

    // ---- What is played. RefreshDeck takes it from what the player has now.
    void RefreshDeck();
    const std::vector<DeckCardStatus>& DeckCards() const { return _deckCards; }  // the supporter's card comes last
    const DeckPower& Power() const { return _power; }
    const MusicCellData& MusicCell() const { return _musicCell; }
    void ShowMusicBonusDialog();
    void PlayMusicPreview() const { _music->PlayMusicPreview(Record().musicId); }

    int GetOwnedTicketCount() const { return _tickets->GetOwnedTicketCount(); }
    void KeepTicketCount() { _shared->Of<TicketChoice>().isMade = true; }  // until a live has begun

    // ---- What the next screen must know
    void EditDeckSlot(int slot);
    void SetSupporterSlot(int slot) { _shared->Of<ChosenDeck>().slot = slot; }
    void PrepareForPowerDetail();
    Task<> OpenCardAsync(int slot);

    // ---- The start
    // Tells the server, and writes down for the play with whom. False: the player has been told why not.
    Task<bool> PrepareLiveAsync();
    // Ends in the play. False: the player has been told why not.
    Task<bool> StartLiveAsync();

  private:
    // The dialog that says why the live can't begin; empty when it can.
    std::string FindObstacle() const;
    // What the reached missions of the song's events add, in tenths of a percent. None: they can't be asked for.
    Task<std::optional<int>> SumClearedMissionBonusAsync();
    void WriteLive(int missionBonusRate);
    RowPtr<MusicLevelEntity> GetMusicLevel() const;
    RecordPtr<Supporter> GetSupporter() const { return _player->PlayerState.Get()->currentSupporter; }

    Inject<LiveSessionRecord> _liveSession;
    Inject<MusicSelectService> _music;
    Inject<PlayerDataService> _player;
    Inject<LiveApiService> _live;
    Inject<SupporterApiService> _supporters;
    Inject<FriendApiService> _friends;
    Inject<MissionApiService> _missions;
    Inject<EventBonusService> _bonuses;
    Inject<DeckEvaluator> _decks;
    Inject<SelectedDeck> _deck;
    Inject<LiveTicketSettingModel> _tickets;
    Inject<G91_02Model> _play;
    Inject<ApiCallExecutor> _executor;
    Inject<HomeApiService> _home;
    Inject<LoginFollowUpService> _followUp;

    MusicCellData _musicCell;
    std::vector<DeckCardStatus> _deckCards;
    DeckPower _power;
    RecordPtr<LastPlayed> _lastPlayed;  // whose deck was taken over
    bool _isMaintenanceTold = false;  // that one is planned
};

}  // namespace game
