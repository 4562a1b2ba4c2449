#include "game/menu/gacha/DrawOffers.h"

#include "game/Installer.h"

namespace game {

using namespace std::chrono;

static const Installer installer([](Container& services) { services.Bind<DrawOffers>(); });

// When what is used up today can be used again.
static DateTime NextReset(std::string_view resetType) {
    const year_month_day today = GameUtility::GetGameDate().Date();
    year_month_day next = sys_days(today) + days(1);
    if (resetType == ConstantList::GACHA_RESET_WEEKLY) next = sys_days(today) + days(7) - (weekday(today) - Monday);
    if (resetType == ConstantList::GACHA_RESET_MONTHLY) next = today.year() / today.month() / 1 + months(1);
    constexpr int startOfDay = 4;
    return DateTime::Local(int(next.year()), int(unsigned(next.month())), int(unsigned(next.day())), startOfDay);
}

int DrawOffers::CountPlays(const GachaDetailEntity& way, uint32_t owned) {
    const int left = way.limit_count == 0 ? std::numeric_limits<int>::max() : way.limit_count - way.play_count;
    if (way.is_limit || left <= 0 || int64_t(owned) < way.use_count) return 0;
    const int64_t payable = owned / uint32_t(std::max(way.use_count, 1));
    return int(std::clamp<int64_t>(payable, 1, std::min(std::max(way.max_play_count, 1), left)));
}

std::optional<DrawOffer> DrawOffers::Find(std::string_view wayId) const {
    for (const Gacha& gacha : _draws->GachaList)
        for (const Gacha::Detail& state : gacha.details)
            if (state.detailId == wayId) _master->gachaDetails.SetPlayed(wayId, state.isLimit, state.playCount);
    DrawOffer offer{_master->gachaDetails.GetById(wayId)};
    if (!offer.way) return {};
    offer.owned = _player->GetItemCount(offer.Payment());
    offer.plays = CountPlays(*offer.way, offer.owned);
    const auto gacha = _master->gachas.GetById(offer.way->gacha_id);
    const auto close = gacha ? GameUtility::TryParseDate(gacha->close_at) : std::nullopt;
    offer.comesBack = !close || *close >= NextReset(offer.way->reset_type);
    return offer;
}

std::vector<DrawOffer> DrawOffers::Of(const Gacha& gacha) const {
    std::vector<DrawOffer> offers;
    for (const Gacha::Detail& state : gacha.details)
        if (const auto offer = Find(state.detailId)) offers.push_back(*offer);
    return offers;
}

}  // namespace game
