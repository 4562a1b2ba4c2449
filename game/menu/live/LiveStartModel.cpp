#include "game/menu/live/LiveStartModel.h"

#include "game/Installer.h"
#include "game/menu/parts/ChosenCard.h"
#include "game/sound/SoundController.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveStartModel>(); });

void LiveStartModel::PrepareScreen() {
    const auto last = _player->PlayerState.Get()->lastPlayed;
    if (last && last != _lastPlayed) _deck->Choose(std::max(last->deckNo, 1));
    _lastPlayed = last;
    if (!_shared->Of<TicketChoice>().isMade) _liveSession->ticketCount = 1;
    _musicCell = _music->BuildSingleMusicCell(Record().musicId, Record().gameLevel);
}

void LiveStartModel::RefreshDeck() {
    _deckCards = _deck->GetCards();
    const auto supporter = GetSupporter();
    _deckCards.push_back(supporter ? DeckCardStatus(*supporter) : DeckCardStatus("", nullptr));
    _power = _decks->Evaluate(_deckCards, Record().musicId);

    _tickets->Refresh();
    _tickets->Commit();  // no more than there are now
}

void LiveStartModel::ShowMusicBonusDialog() {
    const auto events = _bonuses->GetCurrentEvents();
    TextArguments arguments{_bonuses->GetMusicSongBonusRate(events, Record().musicId) / 10.0};
    for (const std::string& unit : _bonuses->GetSongBonusUnitIds(events, Record().musicId))
        arguments.push_back((arguments.size() > 1 ? ", " : "") + GetMasterUtility().GetUnitName(unit));
    constexpr size_t placesInText = 5;
    arguments.resize(placesInText, "");
    ShowCommonDialogAsync("D03_05_02", std::move(arguments));
}

// ---- What the next screen must know

void LiveStartModel::EditDeckSlot(int slot) {
    _shared->Of<ChosenDeck>().slot = slot;
    _shared->Of<ChosenDeck>().withEventBonus = true;
}

void LiveStartModel::PrepareForPowerDetail() {
    _shared->Of<ChosenDeck>().cardIds.clear();  // those of the chosen deck
    _shared->Of<ChosenDeck>().withSupporter = _shared->Of<ChosenDeck>().withEventBonus = true;
}

Task<> LiveStartModel::OpenCardAsync(int slot) {
    const DeckCardStatus card = _deckCards.at(size_t(slot));
    if (card.friendType.empty()) co_return OpenCard(card.cardId);
    if (co_await _friends->GetFriendProfileAsync(GetSupporter()->id, false))
        co_return OpenCard(card.cardId, "M08_08", CardDetailOrigin::OtherUser);
    if (_executor->CommonErrorHandled) co_return;
    co_await ShowCommonDialogAsync("D03_07_01");  // gone meanwhile: somebody else helps
    _player->SetCurrentSupporter(nullptr);
    co_await EnsureSupporterAsync();
}

// ---- The start

Task<bool> LiveStartModel::StartLiveAsync() {
    if (!co_await PrepareLiveAsync()) co_return false;
    GetSoundController()->PlaySe("se_determination", "se_system");
    co_await _play->EnterPlay();
    co_return true;
}

Task<bool> LiveStartModel::PrepareLiveAsync() {
    if (!co_await EnsureSupporterAsync()) co_return false;  // the screen may not have had one either
    RefreshDeck();
    if (!_isMaintenanceTold)
        _isMaintenanceTold = co_await _followUp->ShowMaintenanceNotice(_home->Maintenance, "D01_05_06");
    if (_musicCell.eventCloseAt && *_musicCell.eventCloseAt < GameUtility::GetNow()) {
        _executor->ShowErrorAndReturnToTitleAsync("D50_01_01");
        co_return false;
    }
    if (const std::string obstacle = FindObstacle(); !obstacle.empty()) {
        co_await ShowCommonDialogAsync(obstacle);
        co_return false;
    }
    const uint64_t supporter = GetSupporter()->id;
    {
        // Nothing else may begin or leave meanwhile. The live is opened last: no failure leaves it behind.
        const ScopeGuard block = BlockInput();
        const std::optional<int> missionBonusRate = co_await SumClearedMissionBonusAsync();
        if (!missionBonusRate) co_return false;
        if (!co_await _live->StartLiveAsync(GetMusicLevel()->id, Record().ticketCount, _deck->GetNo())) co_return false;
        RefreshDeck();
        WriteLive(*missionBonusRate);
    }
    // The server gives another one for somebody who can't help any more.
    if (!GetSupporter() || GetSupporter()->id != supporter) {
        co_await ShowCommonDialogAsync("D03_07_01");
        co_return false;
    }
    _shared->Of<TicketChoice>().isMade = false;
    if (_power.songBonusRate)  // the song belongs to a score challenge
        _analytics->SendEvent(ScevLiveAnalyticsEvent(Record().musicId, Record().gameLevel, Record().ticketCount));
    else _analytics->SendEvent(LiveAnalyticsEvent(Record().musicId, Record().gameLevel, Record().ticketCount));
    co_return true;
}

std::string LiveStartModel::FindObstacle() const {
    if (!GetMusicLevel()) return "D03_01_31";
    const bool isComplete = std::ranges::none_of(_deckCards, &std::string::empty, &DeckCardStatus::cardId);
    return isComplete ? "" : "D03_05_01";
}

RowPtr<MusicLevelEntity> LiveStartModel::GetMusicLevel() const {
    return GetMasterSubSystem().musicLevels.GetByLevel(Record().musicId,
                                                       GameUtility::GetGameLevelName(Record().gameLevel));
}

Task<std::optional<int>> LiveStartModel::SumClearedMissionBonusAsync() {
    if (!_power.songBonusRate) co_return 0;
    if (!co_await _missions->GetMissionsAsync("event", true)) co_return std::nullopt;
    const MasterSubSystem& master = GetMasterSubSystem();
    int rate = 0;
    for (const auto& event : _bonuses->GetCurrentEvents()) {
        if (!_bonuses->IsScoreChallengeMusic(Record().musicId, {event})) continue;
        for (const auto& bonus : master.scoreChallengeMissions.GetByEventId(event->id)) {
            const auto mission = master.missions.GetById(bonus->mission_id);
            const auto reached = Find(_missions->Missions, bonus->mission_id);
            if (mission && reached && reached->progress >= mission->target) rate += bonus->bonus_rate;
        }
    }
    co_return rate;
}

void LiveStartModel::WriteLive(int missionBonusRate) {
    LiveSessionRecord& record = *_liveSession;
    record.isTutorial = record.IsOptionPreview = false;
    record.deckNo = _deck->GetNo();
    record.ticketPointBonusRate = _musicCell.eventCloseAt ? _bonuses->GetTicketPointBonusRate(record.ticketCount) : 0;
    record.deckBasePower = _power.cards;
    record.deckBonusPower = _power.withArtists;
    record.deckPower = _power.Total();
    record.songBonusRate = _power.songBonusRate.value_or(0);
    record.missionBonusRate = missionBonusRate;
    record.skills.clear();
    for (const DeckCardStatus& card : _deckCards)
        record.AddCardSkill(GetMasterSubSystem(), GetClientMaster(), GetMasterUtility(), card.cardId, card.skillLevel,
                            card.rank);
}

}  // namespace game
