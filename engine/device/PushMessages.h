// Messages that the operator sends to phones. A desktop gets none, except from a script that raises the
// event.
#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/core/Task.h"

namespace engine {

class PushMessages {
  public:
    virtual ~PushMessages() = default;

    // "Available", or the name of what the phone lacks.
    virtual Task<std::string> CheckDependencies() { co_return status; }

    Event<const std::string&> MessageReceived;

    std::string status = "Available";
};

}  // namespace engine
