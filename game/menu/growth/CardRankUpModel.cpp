#include "game/menu/growth/CardRankUpModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<CardRankUpModel>(); });

void CardRankUpModel::Load() {
    const auto card = _player->FindCard(CardId());
    _rank = card ? card->rank : 0;
    _topRank = card ? GetMasterUtility().GetCardMaxRank(CardId()) : 0;
    _pieces = _player->GetPieceCount(CardId());
    _maxLevel = _nextMaxLevel = _neededPieces = 0;
    _price = 0;
    for (const auto& step : GetMasterSubSystem().cardRanks.GetByRarity(GetMasterUtility().GetCardRarity(CardId()))) {
        if (step->rank == _rank) _maxLevel = step->max_level;
        if (step->rank != _rank + 1) continue;
        _nextMaxLevel = step->max_level;
        _neededPieces = step->piece_count;
        _price = int64_t(step->piece_count) * GetMasterSubSystem().constants.LIMIT_BREAK_CARD_BASE_GOLD;
    }
}

std::vector<GainedObject> CardRankUpModel::Costs() const {
    return {{"piece", CardId(), uint32_t(_neededPieces)},
            {"item", GetMasterSubSystem().constants.ITEM_ID_GOLD, uint32_t(_price)}};
}

Task<bool> CardRankUpModel::LimitBreakAsync() {
    Load();
    if (!HasEarnedNext()) co_return false;
    if (IsGoldShort()) {
        co_await ShowCommonDialogAsync("NET_ERROR_00");
        co_return false;
    }
    co_return co_await _growth->LimitBreakAsync(CardId(), _player->BuildPieceCost(CardId(), _neededPieces),
                                                {_player->BuildGoldCost(int(_price))});
}

}  // namespace game
