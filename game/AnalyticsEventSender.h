// Reports what players do. Phones hand the events to an analytics service; here they are kept for whoever
// asks, such as tests.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"
#include "game/Game.h"

namespace game {

struct AnalyticsEvent {
    std::string name;
    std::vector<std::pair<std::string, std::string>> parameters;
};

struct AppOpenedAnalyticsEvent : AnalyticsEvent {
    AppOpenedAnalyticsEvent() : AnalyticsEvent{"af_appopened", {}} {}
};

class AnalyticsEventSender : public Tracked {
  public:
    void SendEvent(AnalyticsEvent event);
    void SetCustomerUserId(std::string id) { _customerUserId = std::move(id); }

    const std::vector<AnalyticsEvent>& LastEvents() const { return _lastEvents; }  // the newest is last
    const std::string& CustomerUserId() const { return _customerUserId; }

  private:
    std::vector<AnalyticsEvent> _lastEvents;
    std::string _customerUserId;
};

}  // namespace game
