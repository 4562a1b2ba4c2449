#include "demo/server/Progress.h"

namespace demo {

using namespace std::chrono_literals;

namespace {

DateTime MissionDeadline(const Account& player, const MissionRow& row) {
    if (row.beginner_days) return player.FirstDay() + row.beginner_days * 24h;
    if (row.category == "daily") return StartOfDay(GameDay(player.now)) + 24h;
    return DateTime::Parse(row.close_at).value_or(DateTime::Local(2200, 1, 1));
}

// Null when the mission is over for this player.
Mission* OpenMission(Account& player, const MissionRow& row) {
    auto deadline = MissionDeadline(player, row);
    if (deadline <= player.now) return nullptr;
    auto& mission = FindOrAdd(player.missions, &Mission::missionId, row.id);
    // The day on which it ends tells one turn of a mission from the next.
    const std::string end = deadline.ToIso();
    const int later = end.substr(0, 10).compare(mission.deadline.substr(0, 10));
    if (later > 0 || (later < 0 && IsMistaken(mission.createdAt, player.now)))
        mission = {.missionId = row.id, .createdAt = player.now.ToIso(), .deadline = end};
    else if (later == 0) mission.deadline = end;  // at another hour, for somebody who has travelled
    return &mission;
}

void Advance(Account& player, const MissionRow& row, int amount) {
    auto* mission = OpenMission(player, row);
    if (!mission || mission->progress >= row.target) return;
    mission->progress = std::min(row.target, mission->progress + amount);
    mission->progressedAt = player.now.ToIso();
}

bool IsMonthly(const OrderRow& row) { return row.category == "monthly"; }

CharacterOrder& CurrentOrder(Account& player, const OrderRow& row) {
    auto date = IsMonthly(row) ? GameMonth(player.now) : GameDay(player.FirstDay());
    for (auto& order : player.orders)
        if (order.characterOrderId == row.id && order.date == date) return order;
    auto nextMonth = IsMonthly(row) ? StartOfDay(GameMonth(StartOfDay(date) + 32 * 24h)).ToIso() : "";
    return player.orders.emplace_back(CharacterOrder{.characterOrderId = row.id, .date = date, .deadline = nextMonth});
}

// An order counts up to its last goal.
void Advance(Account& player, const OrderRow& row, int amount) {
    int last = 0;
    for (auto& step : player.world.characterOrderRewards)
        if (step.character_order_id == row.id) last = std::max(last, step.target);
    auto& order = CurrentOrder(player, row);
    if (order.progress >= last) return;
    order.progress = std::min(last, order.progress + amount);
    order.progressedAt = player.now.ToIso();
}

// A month's boost counts for its orders however late they are paid. The game promises the same: it reckons
// with this moment wherever it is played.
float OrderBoost(const Account& player, const OrderRow& row, const CharacterOrder& order) {
    auto reference = DateTime::Parse(order.date + " 04:00:00 +09:00");
    if (IsMonthly(row) && reference)
        for (auto& boost : player.world.characterExpBoosts)
            if (boost.character_id == row.character_id && IsOpen(boost.open_at, boost.close_at, *reference))
                return boost.limited_order_rate;
    return 1;
}

template <class Orders>
auto* FindOrder(Orders& orders, const std::string& id, const std::string& date) {
    auto found = std::find_if(orders.begin(), orders.end(),
                              [&](auto& order) { return order.characterOrderId == id && order.date == date; });
    return found == orders.end() ? nullptr : &*found;
}

// Pays an order's next step: gives its experience, 0 when it isn't reached.
int PayStep(Account& player, const std::string& id, const std::string& date) {
    auto* order = FindOrder(player.orders, id, date);
    auto* step = order ? NextStep(player.world, *order) : nullptr;
    if (!step || order->progress < step->target) return 0;
    order->receivedProgress = step->target;
    auto& row = *player.world.characterOrders.Find(id);
    const int exp = int(OrderBoost(player, row, *order) * float(step->reward_count));
    // The order that counts the others doesn't count itself.
    if (!NextStep(player.world, *order) && row.counts != "orders") CountOrders(player, "orders", row.character_id, 1);
    return exp;
}

// Those of the category that have been paid, or have come closer to it by that.
std::vector<CharacterOrder> MovedOrders(const Account& player, std::string_view category,
                                        const std::vector<CharacterOrder>& before) {
    std::vector<CharacterOrder> moved;
    for (auto& order : player.orders) {
        auto* row = player.world.characterOrders.Find(order.characterOrderId);
        if (!row || (!category.empty() && row->category != category)) continue;
        auto* old = FindOrder(before, order.characterOrderId, order.date);
        if (order.receivedProgress > (old ? old->receivedProgress : 0) || order.progress > (old ? old->progress : 0))
            moved.push_back(order);
    }
    return moved;
}

}  // namespace

void CountMissions(Account& player, std::string_view type, int amount,
                   const std::function<bool(const std::string&)>& fits) {
    for (auto& row : player.world.missions)
        if (row.type == type && amount > 0 && (!fits || fits(row.client_param1))) Advance(player, row, amount);
}

void CountOrders(Account& player, std::string_view what, const std::string& artist, int amount) {
    for (auto& row : player.world.characterOrders)
        if (row.counts == what && row.character_id == artist && amount > 0) Advance(player, row, amount);
}

std::vector<Mission> OpenMissions(Account& player, std::string_view category) {
    std::vector<Mission> open;
    for (auto& row : player.world.missions)
        if (category.empty() || row.category == category)
            if (auto* mission = OpenMission(player, row)) open.push_back(*mission);
    return open;
}

std::vector<CharacterOrder> OpenOrders(Account& player, std::string_view category, std::string_view artist) {
    std::vector<CharacterOrder> open;
    for (auto& row : player.world.characterOrders) {
        if ((!category.empty() && row.category != category) || (!artist.empty() && row.character_id != artist))
            continue;
        auto current = CurrentOrder(player, row);
        open.push_back(current);
        // What was reached last month can still be received.
        for (auto& old : player.orders) {
            auto* step = NextStep(player.world, old);
            if (old.characterOrderId != row.id || old.date == current.date || !step || old.progress < step->target)
                continue;
            old.isOldUnreceived = true;
            old.deadline = current.deadline;
            open.push_back(old);
        }
    }
    return open;
}

bool IsAchieved(const Account& player, const Mission& mission) {
    auto* row = player.world.missions.Find(mission.missionId);
    return row && mission.receivedAt.empty() && mission.progress >= row->target;
}

void PayMission(Account& player, const std::string& id) {
    auto* row = player.world.missions.Find(id);
    auto* mission = row ? OpenMission(player, *row) : nullptr;
    if (!mission) throw Refusal{"OUT_OF_TERM"};
    if (!mission->receivedAt.empty()) throw Refusal{"ALREADY_RECEIVED"};
    if (!IsAchieved(player, *mission)) throw Refusal{"BAD_REQUEST"};
    mission->receivedAt = player.now.ToIso();
    player.Gain(row->reward_type, row->reward_id, row->reward_count);
    for (auto& other : player.world.missions)
        if (other.type == "clearGroupMission" && other.category == row->category && other.id != id)
            Advance(player, other, 1);
}

const OrderStepRow* NextStep(const World& world, const CharacterOrder& order) {
    for (auto& step : world.characterOrderRewards)
        if (step.character_order_id == order.characterOrderId && step.target > order.receivedProgress) return &step;
    return nullptr;
}

std::vector<CharacterOrder> PayOrder(Account& player, const std::string& id, const std::string& date) {
    const auto before = player.orders;
    const int exp = PayStep(player, id, date);
    if (!exp) return {};
    auto& row = *player.world.characterOrders.Find(id);
    player.Gain("characterExp", row.character_id, exp);
    return MovedOrders(player, row.category, before);
}

std::vector<CharacterOrder> PayOrders(Account& player, std::string_view category, const std::string& artist) {
    const auto before = player.orders;
    int exp = 0;
    for (int paid = -1; paid != exp;) {  // the last step of one order may be what another one waits for
        paid = exp;
        for (auto& order : OpenOrders(player, category, artist))
            while (const int step = PayStep(player, order.characterOrderId, order.date)) exp += step;
    }
    player.Gain("characterExp", artist, exp);
    return MovedOrders(player, category, before);
}

}  // namespace demo
