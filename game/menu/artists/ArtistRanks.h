// How far an artist has come with the player, and what is missing for the next rank.
#pragma once

#include "game/master/CardEntities.h"

namespace game {

class ArtistRanks {
  public:
    struct Place {
        int rank = 0;
        uint32_t missing = 0;  // experience to the next rank; 0 on the last one
        float share = 1;       // of the way there
        bool IsLast() const { return missing == 0; }
    };

    // In ascending order.
    explicit ArtistRanks(Rows<CharacterRankEntity> rows) : _rows(std::move(rows)) {}
    Place At(uint32_t exp) const;

  private:
    Rows<CharacterRankEntity> _rows;
};

}  // namespace game
