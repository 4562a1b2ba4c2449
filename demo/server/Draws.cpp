#include "demo/server/Draws.h"

#include "demo/server/Progress.h"
#include "demo/server/Routes.h"

namespace demo {

namespace {

constexpr int starRarity = 1;

struct Detail {
    std::string detailId;
    int isLimit = 0, playCount = 0;
    FIELDS(Detail, (), detailId, isLimit, playCount)
};

struct Gacha {
    std::string gachaId;
    std::vector<Detail> details;
    FIELDS(Gacha, (), gachaId, details)
};

struct RarityRate {
    struct Reward {
        std::string type = "card", objectId;
        double rate = 0;
        FIELDS(Reward, (), type, objectId, rate)
    };
    int rarity = 0;
    double rate = 0;
    std::vector<Reward> rewards;
    FIELDS(RarityRate, (), rarity, rate, rewards)
};

// The name of the period in which a limited way of drawing is counted now.
std::string Period(const GachaDetailRow& way, DateTime now) {
    if (way.reset_type == "daily") return GameDay(now);
    if (way.reset_type == "monthly") return GameMonth(now);
    if (way.reset_type == "weekly") return GameWeek(now);
    return "";
}

Detail Describe(Account& player, const GachaDetailRow& way) {
    int count = CountOf(player, way).count;
    return {way.id, way.limit_count > 0 && count >= way.limit_count, count};
}

double Shown(double percent) { return std::round(percent * 1000) / 1000; }

const GachaRow& OpenDraw(Call& call, std::string_view id) {
    auto* draw = call.world.gachas.Find(id);
    if (!draw) throw Refusal{"NOT_FOUND"};
    if (!IsOpen(draw->open_at, draw->close_at, call.now)) throw Refusal{"OUT_OF_TERM"};
    return *draw;
}

}  // namespace

DrawCount& CountOf(Account& player, const GachaDetailRow& way) {
    auto& count = FindOrAdd(player.draws, &DrawCount::detailId, way.id);
    const std::string period = Period(way, player.now);
    if (BeginsAnew(period, count.period, player.now)) count = {way.id, period, 0};
    return count;
}

std::vector<CardRate> RatesOf(const World& world, const GachaRow& draw) {
    std::vector<CardRate> rates;
    for (auto& rarity : world.gachaRarities) {
        if (rarity.gacha_id != draw.id) continue;
        std::vector<const GachaRewardRow*> featured, others;
        for (auto& reward : world.gachaRewards)
            if (reward.group_id == rarity.gacha_reward_id)
                (reward.special_card_order > 0 ? featured : others).push_back(&reward);
        double all = rarity.rarity == starRarity ? draw.sr_rate : 100 - draw.sr_rate;
        double share = featured.empty() ? 0 : others.empty() ? all : all * draw.featured_rate / 100;
        for (auto* reward : featured)
            rates.push_back({reward->object_id, rarity.rarity, share / double(featured.size())});
        for (auto* reward : others)
            rates.push_back({reward->object_id, rarity.rarity, (all - share) / double(others.size())});
    }
    return rates;
}

std::vector<std::string> DrawCards(Call& call, const GachaDetailRow& way) {
    auto rates = RatesOf(call.world, *call.world.gachas.Find(way.gacha_id));
    std::vector<double> weights, starWeights;
    for (auto& rate : rates) {
        weights.push_back(rate.rate);
        starWeights.push_back(rate.rarity == starRarity ? rate.rate : 0);
    }
    std::discrete_distribution<size_t> any(weights.begin(), weights.end()),
        star(starWeights.begin(), starWeights.end());
    std::vector<std::string> cards;
    for (int i = 1; i <= way.lottery_count; ++i) {
        bool isStar = way.is_sr_confirmed && i == way.lottery_count;
        cards.push_back(rates[isStar ? star(call.random) : any(call.random)].card);
    }
    return cards;
}

void GetDraws(Call& call) {
    std::vector<Gacha> open;
    for (auto& draw : call.world.gachas) {
        if (draw.type == "tutorial" || !IsOpen(draw.open_at, draw.close_at, call.now)) continue;
        auto& entry = open.emplace_back(Gacha{draw.id, {}});
        for (auto& way : call.world.gachaDetails)
            if (way.gacha_id == draw.id) entry.details.push_back(Describe(call.Player(), way));
    }
    call.answer.Add("gachas", open);
}

void GetDrawRates(Call& call) {
    std::vector<RarityRate> rarities;
    for (auto& card : RatesOf(call.world, OpenDraw(call, call.Name()))) {
        auto& rarity = FindOrAdd(rarities, &RarityRate::rarity, card.rarity);
        rarity.rate += card.rate;
        rarity.rewards.push_back({.objectId = card.card, .rate = Shown(card.rate)});
    }
    for (auto& rarity : rarities) rarity.rate = Shown(rarity.rate);
    call.answer.Add("rarities", rarities);
}

void PlayDraw(Call& call) {
    auto& player = call.Player();
    auto* way = call.world.gachaDetails.Find(call.Name());
    if (!way) throw Refusal{"NOT_FOUND"};
    if (OpenDraw(call, way->gacha_id).type == "tutorial") throw Refusal{"BAD_REQUEST"};
    int times = int(call.body["playCount"].Int());
    if (times < 1 || times > std::max(1, way->max_play_count)) throw Refusal{"BAD_REQUEST"};
    auto& count = CountOf(player, *way);
    if (way->limit_count && count.count + times > way->limit_count) throw Refusal{"LIMIT_REACHED"};
    count.count += times;

    if (way->use_type == "item") player.PayItem(way->use_id, uint32_t(way->use_count * times));
    else player.PayOrbs(uint64_t(way->use_count * times), way->use_type == "paidOrb");
    for (int i = 0; i < times; ++i)
        for (auto& card : DrawCards(call, *way)) player.Gain("card", card, 1);
    CountMissions(player, "draw", way->lottery_count * times);
    call.answer.Add("gachaDetail", Describe(player, *way));
    player.WriteChanges(call.answer);
}

}  // namespace demo
