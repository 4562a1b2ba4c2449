#include "game/menu/artists/ExpBoosts.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ExpBoosts>(); });

bool ExpBoosts::Holds(const CharacterExpBoostEntity& boost, const DateTime& moment) {
    const auto open = GameUtility::TryParseDate(boost.open_at), close = GameUtility::TryParseDate(boost.close_at);
    return open && close && *open <= moment && moment < *close;
}

float ExpBoosts::RateAt(std::string_view artistId, const DateTime& moment) const {
    for (const auto& boost : _master->characterExpBoosts.GetById(artistId))
        if (Holds(*boost, moment)) return boost->limited_order_rate;
    return 1;
}

std::vector<ExpBoosts::Boost> ExpBoosts::FindPresent() const {
    std::vector<Boost> present;
    for (const auto& row : _master->characterExpBoosts.GetAll())
        if (Holds(*row, GameUtility::GetNow()) &&
            std::ranges::find(present, row->character_id, &Boost::artistId) == present.end())
            present.push_back({row->character_id, *GameUtility::TryParseDate(row->open_at),
                               *GameUtility::TryParseDate(row->close_at)});
    return present;
}

}  // namespace game
