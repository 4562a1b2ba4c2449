#include "game/menu/events/EventRankingModel.h"

#include "game/Installer.h"
#include "game/server/ApiCallExecutor.h"

namespace game {

static const Installer installer([](Container& services) { services.Bind<EventRankingModel>(); });

Task<bool> EventRankingModel::LoadAsync() {
    const auto running = _bonuses->FindCurrentEvent(ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING);
    if (_shared->Of<ChosenEvent>().id.empty() && running) _shared->Of<ChosenEvent>().id = running->id;
    const auto event = FindEvent();
    if (event && co_await _ranking->GetTopRankingAsync(event->id)) co_return true;
    if (!event || !_executor->CommonErrorHandled) LeaveClosedEvent();
    co_return false;
}

bool EventRankingModel::IsMyself(const RankingPlayer& player) const {
    const auto& me = _player->PlayerState.Get()->player;
    return me && uint64_t(player.id) == uint64_t(me->id);
}

}  // namespace game
