// The ways to draw as they are for this player now: what one tap pays and gives.
#pragma once

#include <optional>

#include "game/player/GachaApiService.h"

namespace game {

struct DrawOffer {
    RowPtr<GachaDetailEntity> way;  // with the player's own counts
    uint32_t owned = 0;             // of what it is paid with
    int plays = 0;                  // made at once; 0: the player has too little, or nothing is left
    bool comesBack = false;         // what is used up, before the draw ends or when it begins anew

    bool IsUsedUp() const { return way->is_limit != 0; }
    // Several at once are for who can pay two.
    bool IsShown() const { return way->max_play_count < 2 || int64_t(owned) >= int64_t(2) * way->use_count; }
    bool IsPaidWithItem() const { return !way->use_id.empty(); }
    // An item's id, "orb" or "paidOrb".
    const std::string& Payment() const { return IsPaidWithItem() ? way->use_id : way->use_type; }
    // Of one play when none can be made.
    int Cards() const { return std::max(plays, 1) * std::max(way->lottery_count, 1); }
    uint32_t Cost() const { return uint32_t(std::max(plays, 1) * way->use_count); }
};

class DrawOffers {
  public:
    // None when the master data lacks it. What is open is up to the server.
    std::optional<DrawOffer> Find(std::string_view wayId) const;
    std::vector<DrawOffer> Of(const Gacha& gacha) const;

    static int CountPlays(const GachaDetailEntity& way, uint32_t owned);

  private:
    Inject<MasterSubSystem> _master;
    Inject<PlayerDataService> _player;
    Inject<GachaApiService> _draws;
};

}  // namespace game
