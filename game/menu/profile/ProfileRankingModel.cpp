#include "game/menu/profile/ProfileRankingModel.h"

#include "game/Installer.h"
#include "game/master/MasterSubSystem.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<ProfileRankingModel>(); });

std::vector<ProfileRankingRow> ProfileRankingModel::BuildRows() const {
    std::vector<ProfileRankingRow> rows;
    for (const Rank& rank : _rankings->MyRanks)
        if (const auto event = _master->events.GetById(rank.eventId))
            rows.push_back(
                {event->logo_id, GetText(event->name), rank.rank > _master->constants.MAX_RANKING ? 0 : rank.rank});
    return rows;
}

}  // namespace game
