// The cards that greet the player on the home screen. The main one comes first; it is never missing.
#pragma once

#include <array>

#include "game/player/PlayerDataService.h"

namespace game {

struct HomeCards {
    std::array<std::string, 4> ids;  // empty: nobody stands there

    HomeCards() = default;
    explicit HomeCards(const ProfileParam& profile);
    void WriteTo(ProfileParam& profile) const;

    // From 1; 0: it stands nowhere.
    int FindPlace(std::string_view cardId) const;
    // The main card can't go where nobody is: its own place would be empty then.
    bool CanPut(size_t place, std::string_view cardId) const;
    // Trades places with a card that stands there already.
    void Put(size_t place, const std::string& cardId);
    bool CanClear(size_t place) const;
    // The next card takes the main one's place.
    void Clear(size_t place);
};

}  // namespace game
