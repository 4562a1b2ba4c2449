#include "game/menu/exchange/LiveTicketExchangeModel.h"

#include "engine/data/Format.h"
#include "game/Installer.h"
#include "game/menu/parts/HomeVisit.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveTicketExchangeModel>(); });

// Home is as it was when this closes.
void LiveTicketExchangeModel::Load() {
    if (GetLayerSceneId(0) == "M02_01") _shared->Of<HomeVisit>().skipsRequest = true;
}

int64_t LiveTicketExchangeModel::CountOrbs() const {
    const PlayerDataService::Orbs orbs = _player->GetOrbCounts();
    return int64_t(orbs.paid + orbs.free);
}

int64_t LiveTicketExchangeModel::CountRoom() const {
    return int64_t(_master->constants.LIVE_TICKET_DAILY_RECOVERY_MAX) - _player->GetLiveTicketCount();
}

int LiveTicketExchangeModel::GetMost() const {
    const auto& constants = _master->constants;
    const int64_t affordable = CountOrbs() / std::max(constants.LIVE_TICKET_EXCHANGE_ORB_COST, 1);
    return int(std::max<int64_t>(0, std::min({affordable, CountRoom(), int64_t(constants.LIVE_TICKET_EXCHANGE_MAX)})));
}

std::string LiveTicketExchangeModel::GetQuestion(int count) const {
    return GetText("UI_TEXT_M61_01_02_01",
                   TextArguments{*Format("{0:#,0}", count * _master->constants.LIVE_TICKET_EXCHANGE_ORB_COST), count});
}

std::string LiveTicketExchangeModel::GetNote(int count) const {
    if (CountRoom() <= 0) return GetText("UI_TEXT_TICKETS_FULL");
    return GetText(count > 0 ? "UI_TEXT_M12_11_10_01" : "UI_TEXT_M12_11_10_03");
}

std::vector<Balance> LiveTicketExchangeModel::GetBalances(int count) const {
    const std::string& ticket = _master->constants.ITEM_ID_LIVE_TICKET;
    const int64_t price = _master->constants.LIVE_TICKET_EXCHANGE_ORB_COST;
    if (CountRoom() <= 0) count = 0;
    std::vector<Balance> balances;
    // Free orbs go first. Nobody pays without knowing it.
    for (const auto& spent : _player->BuildOrbSpend(uint64_t(price * count)))
        balances.push_back(
            BuildBalance(spent.type, "", spent.count.before, int64_t(spent.count.after) - int64_t(spent.count.before)));
    if (balances.empty()) balances.push_back(BuildBalance("orb", "", CountOrbs(), -price * count));
    balances.push_back(BuildBalance("item", ticket, _player->GetLiveTicketCount(), count));
    return balances;
}

Task<> LiveTicketExchangeModel::TradeAsync(int count) {
    if (!co_await _server->ExchangeLiveTicketsAsync(count)) co_return;
    co_await CloseLayerAsync();
    co_await ShowCommonDialogAsync("D61_01_01", TextArguments{count});
}

}  // namespace game
