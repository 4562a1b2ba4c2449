#include "game/menu/artists/ArtistOrdersModel.h"

#include "game/Installer.h"
#include "game/app/ScreenContext.h"
#include "game/menu/artists/ArtistRanks.h"
#include "game/menu/parts/MenuRewardService.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ArtistOrdersModel>(); });

Task<bool> ArtistOrdersModel::LoadAsync(std::string category) {
    _category = std::move(category);
    _api->Orders.clear();  // those of another artist must not stay when the answer fails
    return _api->GetOrdersAsync(_category, _artist->Id());
}

// ---- Rows

std::optional<ArtistOrdersModel::Step> ArtistOrdersModel::PresentStep(const CharacterOrder& order) const {
    const auto steps = _master->characterOrderRewards.GetByCharacterOrderId(order.characterOrderId);
    if (steps.empty()) return std::nullopt;
    if (order.receivedProgress < 1) return Step{steps.front(), false};
    const auto paid = std::ranges::find(steps, order.receivedProgress, [](const auto& step) { return step->target; });
    if (paid == steps.end()) return Step{steps.front(), true};
    const bool isLast = std::next(paid) == steps.end();
    return Step{isLast ? *paid : *std::next(paid), isLast};
}

std::string ArtistOrdersModel::Summary(const CharacterOrderEntity& row, int target) const {
    return GetText(row.name, TextArguments{target});
}

// A boost counts for the wishes of its month, however late they are received.
float ArtistOrdersModel::BoostOf(const CharacterOrder& order) const {
    if (_category != ConstantList::CHARACTER_ORDER_MONTHLY) return 1;
    const auto begin = GameUtility::TryParseDate(order.date + " 04:00:00 +09:00");
    return begin ? _boosts->RateAt(_artist->Id(), *begin) : 1;
}

bool ArtistOrdersModel::Orders::CanReceive() const {
    return (group && group->CanReceive()) || std::ranges::any_of(rows, &ArtistOrderCellData::CanReceive);
}

ArtistOrdersModel::Orders ArtistOrdersModel::Build() const {
    const bool isMonthly = _category == ConstantList::CHARACTER_ORDER_MONTHLY;
    Orders orders;
    for (const auto& order : _api->Orders) {
        const auto row = _master->characterOrders.GetById(order->characterOrderId);
        const auto step = PresentStep(*order);
        if (!row || !step || step->row->reward_type != ConstantList::OBJECT_CHARACTER_EXP) continue;
        ArtistOrderCellData data{.orderId = order->characterOrderId,
                                 .date = order->date,
                                 .summary = Summary(*row, step->row->target),
                                 .progress = order->progress,
                                 .target = step->row->target,
                                 .exp = step->row->reward_count,
                                 .multiplier = BoostOf(*order),
                                 .sort = row->sort,
                                 .isReceived = step->isReceived,
                                 .isGroup = row->type == "clearGroupMission",
                                 .isOld = order->isOldUnreceived};
        if (_sceneGroups->Find(SceneId(row->scene_id))) data.jumpScene = SceneId(row->scene_id);
        // What is done for this month stays to be seen; what is done for good makes room.
        if (order->isOldUnreceived ? !data.CanReceive() : step->isReceived && !isMonthly) continue;
        if (order->isOldUnreceived)
            if (const auto end = GameUtility::TryParseDate(order->deadline)) data.daysLeft = GetRemainingTimeText(*end);
        if (!data.isReceived) orders.pendingExp += uint32_t(data.multiplier * float(data.exp));
        if (isMonthly && data.isGroup && !order->isOldUnreceived) orders.group = std::move(data);
        else orders.rows.push_back(std::move(data));
    }
    std::ranges::stable_sort(orders.rows, MenuRewardService::CompareOrderRows);
    return orders;
}

int ArtistOrdersModel::CountRankUps(uint32_t exp) const {
    const auto artist = _artist->Row();
    const auto record = _artist->Record();
    if (!artist || !record) return 0;
    const ArtistRanks ranks(_master->characterRanks.GetByGroupId(artist->rank_id));
    return std::max(ranks.At(record->exp + exp).rank - record->rank, 0);
}

// ---- Receiving

Task<bool> ArtistOrdersModel::Receive(std::function<Task<bool>()> request) {
    std::map<std::pair<std::string, std::string>, int> paidBefore;
    for (const auto& order : _api->Orders) paidBefore[order->Key()] = order->receivedProgress;
    if (!co_await request()) co_return false;
    _received.clear();
    for (const auto& order : _api->ReceivedOrders) {
        const auto row = _master->characterOrders.GetById(order->characterOrderId);
        const int before = paidBefore[order->Key()], now = order->receivedProgress;
        if (!row || now <= before) continue;  // others may have come closer
        int exp = 0;                          // of all steps that were paid at once
        for (const auto& step : _master->characterOrderRewards.GetByCharacterOrderId(order->characterOrderId))
            if (step->target > before && step->target <= now) exp += int(BoostOf(*order) * float(step->reward_count));
        _received.push_back({.summary = Summary(*row, now), .exp = exp, .sort = row->sort});
    }
    std::ranges::stable_sort(_received, {}, &ReceivedOrder::sort);
    co_return true;
}

Task<bool> ArtistOrdersModel::ReceiveAsync(const ArtistOrderCellData& order) {
    return Receive(
        [this, id = order.orderId, date = order.date] { return _api->ReceiveOrderAsync(id, date, _artist->Id()); });
}

Task<bool> ArtistOrdersModel::ReceiveAllAsync() {
    return Receive([this] { return _api->ReceiveAllOrdersAsync(_category, _artist->Id()); });
}

uint32_t ArtistOrdersModel::ReceivedExp() const {
    const auto exp = std::ranges::find(_player->GainedObjects, ConstantList::OBJECT_CHARACTER_EXP, &GainedObject::type);
    return exp == _player->GainedObjects.end() ? 0 : exp->count;
}

// ---- Ways on

Task<> ArtistOrdersModel::JumpAsync(SceneId scene) {
    co_await CloseAllLayersAsync(false);
    _context->CardMenuOpen = false;
    co_await NavigateAsync(scene);
}

void ArtistOrdersModel::ShowBoostInfo() {
    std::string lines;
    for (const ExpBoosts::Boost& boost : _boosts->FindPresent()) {
        const auto artist = _master->characters.GetById(boost.artistId);
        if (!artist) continue;
        const TextArguments period{GameUtility::FormatDateTime(boost.openAt.ToLocal()),
                                   GameUtility::FormatDateTime(boost.closeAt.ToLocal())};
        lines += "\n\n" + GetText(artist->name) + "\n" + GetText("UI_TEXT_M03_01_31", period);
    }
    ShowCommonDialogAsync("D08_02_01", {lines});
}

}  // namespace game
