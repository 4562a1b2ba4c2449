#include "game/menu/live/LiveTicketSettingModel.h"

#include "game/Installer.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<LiveTicketSettingModel>(); });

std::optional<double> LiveTicketSettingModel::EventPointRate() const {
    const std::string& song = _liveSession->musicId;
    if (!_bonuses->IsTotalScoreRankingMusic(song, _bonuses->GetCurrentEvents())) return {};
    return 1 + _bonuses->GetTicketPointBonusRate(_count);
}

}  // namespace game
