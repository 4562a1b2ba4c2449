#include "game/AnalyticsEventSender.h"

namespace game {

void AnalyticsEventSender::SendEvent(AnalyticsEvent event) {
    constexpr size_t Kept = 100;
    if (_lastEvents.size() == Kept) _lastEvents.erase(_lastEvents.begin());
    _lastEvents.push_back(std::move(event));
}

}  // namespace game
