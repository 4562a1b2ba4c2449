// What the player owns, at the top of the menus: always as it is now.
#pragma once

#include "engine/ui/Text.h"
#include "game/player/PlayerDataService.h"

namespace game {

class StatusHeader : public Component {
  public:
    // New players aren't led astray by it.
    void ShowAfterFirstRun();

  private:
    Ref<Text> _textTicket, _textOrb, _textGold;
    Ref<Text> _textPaidOrb;  // only where these are spent
    FIELDS(StatusHeader, (), _textTicket, _textOrb, _textPaidOrb, _textGold)

    void Wake() override;
    void ShowCounts();
    std::string CountText(uint64_t count, uint32_t cap) const;

    Inject<PlayerDataService> _player;
    Inject<MasterSubSystem> _master;
    Inject<MasterUtility> _texts;
};

}  // namespace game
