#include "game/menu/artists/ExpBoosts.h"

#include "game/app/Installer.h"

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

ExpBoosts::Present ExpBoosts::FindPresent() const {
    const DateTime now = GameUtility::GetNow();
    Present present{{}, now, now};
    for (const auto& boost : _master->characterExpBoosts.GetAll()) {
        if (!Holds(*boost, now)) continue;
        if (std::ranges::find(present.artistIds, boost->character_id) == present.artistIds.end())
            present.artistIds.push_back(boost->character_id);
        present.openAt = *GameUtility::TryParseDate(boost->open_at);
        present.closeAt = *GameUtility::TryParseDate(boost->close_at);
    }
    return present;
}

}  // namespace game
