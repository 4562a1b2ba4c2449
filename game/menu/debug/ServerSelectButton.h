// An entry in a list of servers.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/Game.h"

namespace game {

class ServerSelectButton : public Component {
  public:
    // Each call adds what a click does.
    void Initialize(std::string_view label, std::string_view endpoint, std::function<void()> onClick);

  private:
    Ref<Text> _text, _serverEndpointText;
    Ref<Button> _button;
    FIELDS(ServerSelectButton, (), _text, _serverEndpointText, _button)
};

}  // namespace game
