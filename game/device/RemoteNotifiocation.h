// Messages from the operator: prepares the device for them and asks for the permission to show them.
#pragma once

#include "engine/core/Container.h"
#include "engine/device/Permissions.h"
#include "engine/device/PushMessages.h"
#include "game/Game.h"

namespace game {

class RemoteNotifiocation : public Tracked {
  public:
    void Initialize() { CheckAndFixDependencies(); }
    Task<> CheckAndFixDependencies();
    bool IsDependencyCheckFinished() const { return _isChecked; }

    // Ends when the player has answered. The title waits for it, so a check that never answers is not waited
    // for beyond some seconds.
    Task<> InitializeAsync();

    Event<const std::string&> MessageReceived;

  private:
    Inject<PushMessages> _messages;
    Inject<Permissions> _permissions;
    bool _isChecked = false, _isListening = false;
};

}  // namespace game
