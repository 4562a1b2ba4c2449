// Hands events to the service that counts what players do. Nothing is queued, repeated or confirmed.
#pragma once

#include "engine/core/Container.h"
#include "engine/core/Ref.h"
#include "engine/device/Analytics.h"
#include "game/AnalyticsEvents.h"

namespace game {

class AnalyticsEventSender : public Tracked {
  public:
    void Initialize();  // with the keys of the build
    void SendEvent(const AnalyticsEvent& event) { _service->Send(event.Name, event.Parameters); }
    void SetCustomerUserId(const std::string& id) { _service->SetCustomerUserId(id); }

  private:
    Inject<Analytics> _service;
};

}  // namespace game
