#include "game/menu/debug/ServerSelectButton.h"

namespace game {

void ServerSelectButton::Initialize(std::string_view label, std::string_view endpoint, std::function<void()> onClick) {
    _text->SetText(label);
    _serverEndpointText->SetText(endpoint);
    _button->Clicked.Subscribe(this, std::move(onClick));
}

}  // namespace game
