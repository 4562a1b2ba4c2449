#include "game/menu/artists/ArtistRanks.h"

namespace game {

ArtistRanks::Place ArtistRanks::At(uint32_t exp) const {
    const auto next = std::ranges::find_if(_rows, [exp](const auto& row) { return uint32_t(row->exp) > exp; });
    if (next == _rows.end()) return {.rank = _rows.empty() ? 0 : _rows.back()->rank};
    const uint32_t end = uint32_t((*next)->exp);
    const uint32_t start = next == _rows.begin() ? 0 : uint32_t((*std::prev(next))->exp);
    return {(*next)->rank - 1, end - exp, float(exp - start) / float(end - start)};
}

}  // namespace game
