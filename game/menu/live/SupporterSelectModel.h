// Who lends a card for the next live. A choice counts once it is confirmed.
#pragma once

#include "game/menu/parts/CardListService.h"
#include "game/menu/parts/CardPresenter.h"
#include "game/play/LiveSessionRecord.h"
#include "game/player/FriendApiService.h"
#include "game/player/SupporterApiService.h"
#include "game/rules/CardSorter.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

class SupporterSelectModel : public CardPresenter {
  public:
    // Those who are there now. False: the player has been told why they can't be shown.
    Task<bool> LoadAsync();

    const std::string& GetSongId() const { return _liveSession->musicId; }
    size_t CountAll() const { return _supporters->Supporters.size(); }
    std::vector<SupporterCellData> BuildRows(const CardSortState& state) const;
    std::string GetSortKeyLabel(const CardSortState& state) const { return _sorter->GetSortKeyLabel(state.sortKey); }

    RecordPtr<Supporter> GetSelected() const { return _selected; }
    void Select(uint64_t playerId);
    void Confirm() { _player->SetCurrentSupporter(_selected); }

    // A supporter who is gone meanwhile gives way to another one.
    Task<> OpenSupporterAsync(SupporterCellData supporter);

    // The event to which the live's song belongs: its bonus is the one that counts.
    bool IsSongOfRanking() const { return bool(FindEvent(ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING)); }
    bool IsSongOfChallenge() const { return bool(FindEvent(ConstantList::EVENT_TYPE_SCORE_CHALLENGE)); }

  private:
    RowPtr<EventEntity> FindEvent(std::string_view type) const;
    std::string LabelOf(CardSortKey key, const SupporterCellData& supporter) const;

    Inject<LiveSessionRecord> _liveSession;
    Inject<PlayerDataService> _player;
    Inject<SupporterApiService> _supporters;
    Inject<FriendApiService> _friends;
    Inject<ApiCallExecutor> _executor;
    Inject<EventBonusService> _bonuses;
    Inject<CardListService> _lists;
    Inject<CardSorter> _sorter;
    RecordPtr<Supporter> _selected;
};

}  // namespace game
