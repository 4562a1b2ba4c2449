// Times in which the month's wishes of an artist give more experience.
#pragma once

#include "game/GameUtility.h"
#include "game/master/MasterSubSystem.h"

namespace game {

class ExpBoosts {
  public:
    // 1 while there is none.
    float RateAt(std::string_view artistId, const DateTime& moment) const;
    bool IsOn(std::string_view artistId) const { return RateAt(artistId, GameUtility::GetNow()) > 1; }

    // Who has one now, and from when to when: of several the one that counts.
    struct Boost {
        std::string artistId;
        DateTime openAt, closeAt;
    };
    std::vector<Boost> FindPresent() const;

  private:
    static bool Holds(const CharacterExpBoostEntity& boost, const DateTime& moment);
    Inject<MasterSubSystem> _master;
};

}  // namespace game
