#include "game/menu/exchange/ExchangeConfirmModel.h"

#include "engine/data/Format.h"
#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ExchangeConfirmModel>(); });

void ExchangeConfirmModel::Open(const ExchangeProductData& product) {
    _shared->Of<ChosenProduct>() = {product.productId, product.activeStep};
    NavigateAsync("M13_02");
}

void ExchangeConfirmModel::Load() {
    _product = {};
    const auto& [id, step] = _shared->Of<ChosenProduct>();
    const auto row = _master->exchangeProducts.GetById(id, step);
    if (!row) return;
    for (ExchangeProductData& each : _exchange->BuildProducts(row->exchange_id))
        if (each.productId == id) _product = std::move(each);
}

int ExchangeConfirmModel::GetMost() const {
    const int64_t affordable = _exchange->CountUsable(_product.exchangeItemId) / std::max(_product.needCount, 1);
    return std::max(0, int(std::min<int64_t>(affordable, _product.remainingCount)));
}

std::string ExchangeConfirmModel::DescribeReward(int count) const {
    const int64_t rewards = int64_t(count) * _product.reward.count;
    return rewards > 1 ? *Format("{0:#,0} x {1}", rewards, _product.name) : _product.name;
}

std::string ExchangeConfirmModel::GetQuestion(int count) const {
    return GetText("UI_TEXT_M13_02_02",
                   TextArguments{_masterUtility->GetRewardName("item", _product.exchangeItemId, true),
                                 *Format("{0:#,0}", int64_t(count) * _product.needCount), DescribeReward(count)});
}

std::string ExchangeConfirmModel::GetNote(int count) const {
    if (_product.IsSoldOut()) return GetText("UI_TEXT_SOLD_OUT");
    if (count > 0)
        return GetText("UI_TEXT_EXCHANGES_LEFT",
                       TextArguments{_product.remainingCount, _product.remainingCount - count});
    if (!_exchange->IsItemOpen(_product.exchangeItemId)) return GetText("D14_03_01_TEXT");  // its month is over
    return GetText("UI_TEXT_M12_12_07",
                   TextArguments{_masterUtility->GetRewardName("item", _product.exchangeItemId, true)});
}

std::optional<int64_t> ExchangeConfirmModel::CountReward() const {
    const auto& [kind, id, count] = _product.reward;
    if (kind == ConstantList::OBJECT_PIECE) return _player->GetPieceCount(id);
    if (kind == ConstantList::OBJECT_ITEM) return _player->GetItemCount(id);
    if (kind == ConstantList::OBJECT_FREE_ORB || kind == ConstantList::OBJECT_PAID_ORB)
        return _player->GetItemCount(kind);
    return {};
}

std::vector<Balance> ExchangeConfirmModel::GetBalances(int count) const {
    if (_product.productId.empty()) return {};
    std::vector<Balance> balances{BuildBalance("item", _product.exchangeItemId,
                                               _exchange->CountUsable(_product.exchangeItemId),
                                               -int64_t(count) * _product.needCount)};
    const auto& [kind, id, each] = _product.reward;
    if (const auto owned = CountReward()) balances.push_back(BuildBalance(kind, id, *owned, int64_t(count) * each));
    return balances;
}

Task<> ExchangeConfirmModel::TradeAsync(int count) {
    const std::string reward = DescribeReward(count);
    const bool isDone = co_await _server->ExchangeAsync(_product.productId, count);
    co_await CloseLayerAsync();
    if (isDone) co_await ShowCommonDialogAsync("D13_02_01", TextArguments{reward});
}

}  // namespace game
