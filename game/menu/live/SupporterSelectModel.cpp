#include "game/menu/live/SupporterSelectModel.h"

#include "game/Installer.h"
#include "game/menu/parts/ChosenCard.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<SupporterSelectModel>(); });

Task<bool> SupporterSelectModel::LoadAsync() {
    if (!co_await _supporters->GetSupportersAsync()) co_return false;
    _selected = nullptr;
    if (const auto current = _player->PlayerState.Get()->currentSupporter) Select(current->id);
    if (!_selected && CountAll() > 0) {
        _selected = _supporters->Supporters.front();
        Confirm();  // the one before can't help any more
    }
    co_return true;
}

void SupporterSelectModel::Select(uint64_t playerId) {
    for (const auto& supporter : _supporters->Supporters)
        if (supporter->id == playerId) _selected = supporter;
}

RowPtr<EventEntity> SupporterSelectModel::FindEvent(std::string_view type) const {
    const std::string& song = GetSongId();
    const auto event = _bonuses->FindCurrentEvent(type);
    const bool isItsSong =
        event && (type == ConstantList::EVENT_TYPE_SCORE_CHALLENGE ? _bonuses->IsScoreChallengeMusic(song, {event})
                                                                   : _bonuses->IsTotalScoreRankingMusic(song, {event}));
    return isItsSong ? event : nullptr;
}

std::vector<SupporterCellData> SupporterSelectModel::BuildRows(const CardSortState& state) const {
    const std::string& song = GetSongId();
    const auto ranking = FindEvent(ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING);
    const auto challenge = FindEvent(ConstantList::EVENT_TYPE_SCORE_CHALLENGE);
    std::vector<std::string> units;
    if (challenge) units = _bonuses->GetSongBonusUnitIds({challenge}, song);

    std::vector<SupporterCellData> rows;
    for (const auto& supporter : _supporters->Supporters) {
        SupporterCellData row;
        row.playerId = supporter->id;
        row.name = supporter->name;
        row.isFriend = supporter->friendType == ConstantList::FRIEND_TYPE_FRIEND;
        row.isSelected = _selected && _selected->id == supporter->id;
        row.supportCardId = supporter->supportCardId;
        row.level = supporter->supportCardLevel;
        row.rank = supporter->supportCardRank;
        row.skillLevel = supporter->supportCardSkillLevel;
        row.power = _player->GetCardPower(row.supportCardId, row.level);
        if (const auto lastLogin = DateTime::Parse(supporter->lastLogin)) row.lastLoginTime = *lastLogin;
        if (const auto card = GetMasterSubSystem().cards.GetById(row.supportCardId)) {
            row.cardType = card->type;
            row.unitId = card->unit_id;
            row.rarity = card->rarity;
            if (ranking)
                row.eventPointBonus = _bonuses->GetCardEventPointBonusRate(card->id, row.rank, ranking->id) / 10.0;
            if (std::ranges::find(units, card->unit_id) != units.end())
                row.songBonus = _bonuses->GetMusicSongBonusRate({challenge}, song) / 10.0;
        }
        row.sortLabel = LabelOf(state.sortKey, row);
        rows.push_back(std::move(row));
    }
    _lists->ApplyFilterToSupporters(state, rows);
    _sorter->SortSupporters(state.sortKey, rows, !state.isAscending);
    return rows;
}

std::string SupporterSelectModel::LabelOf(CardSortKey key, const SupporterCellData& supporter) const {
    switch (key) {
        case CardSortKey::SkillLevel: return GetText("UI_TEXT_CARD_SKILLLEVEL", TextArguments{supporter.skillLevel});
        case CardSortKey::Rank: return GetText("UI_TEXT_CARD_RANK", TextArguments{supporter.rank});
        default: return GetText("UI_TEXT_CARD_LEVEL", TextArguments{supporter.level});
    }
}

Task<> SupporterSelectModel::OpenSupporterAsync(SupporterCellData supporter) {
    if (co_await _friends->GetFriendProfileAsync(supporter.playerId, false)) {
        OpenCard(supporter.supportCardId, "M08_08", CardDetailOrigin::OtherUser);
        co_return;
    }
    if (_executor->CommonErrorHandled) co_return;
    co_await ShowCommonDialogAsync("D03_07_01");
    _player->SetCurrentSupporter(nullptr);
    if (co_await _supporters->GetFirstSupportersAsync()) co_await LoadAsync();
}

}  // namespace game
