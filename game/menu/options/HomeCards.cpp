#include "game/menu/options/HomeCards.h"

namespace game {

HomeCards::HomeCards(const ProfileParam& profile)
    : ids{profile.mainCardId, profile.homeCardId2.value_or(""), profile.homeCardId3.value_or(""),
          profile.homeCardId4.value_or("")} {}

// The server tells a place that was left from one that never had a card.
void HomeCards::WriteTo(ProfileParam& profile) const {
    profile.mainCardId = ids[0];
    std::optional<std::string>* const others[] = {&profile.homeCardId2, &profile.homeCardId3, &profile.homeCardId4};
    for (size_t i = 0; i < std::size(others); ++i)
        if (*others[i] || !ids[i + 1].empty()) *others[i] = ids[i + 1];
}

int HomeCards::FindPlace(std::string_view cardId) const {
    const auto found = std::ranges::find(ids, cardId);
    return cardId.empty() || found == ids.end() ? 0 : int(found - ids.begin()) + 1;
}

bool HomeCards::CanPut(size_t place, std::string_view cardId) const { return cardId != ids[0] || !ids[place].empty(); }

void HomeCards::Put(size_t place, const std::string& cardId) {
    if (!CanPut(place, cardId)) return;
    if (const int before = FindPlace(cardId)) std::swap(ids[size_t(before - 1)], ids[place]);
    else ids[place] = cardId;
}

bool HomeCards::CanClear(size_t place) const {
    const auto isThere = [](const std::string& id) { return !id.empty(); };
    return place > 0 || std::ranges::count_if(ids, isThere) > 1;
}

void HomeCards::Clear(size_t place) {
    if (!CanClear(place)) return;
    ids[place].clear();
    if (place > 0) return;
    const auto next = std::ranges::find_if(ids, [](const std::string& id) { return !id.empty(); });
    std::swap(ids[0], *next);
}

}  // namespace game
