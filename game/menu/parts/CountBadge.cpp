#include "game/menu/parts/CountBadge.h"

namespace game {

void CountBadge::Show(int count) {
    constexpr int most = 99;
    GetObject().SetActive(count > 0);
    _count->SetText(count > most ? std::to_string(most) + "+" : std::to_string(count));
}

}  // namespace game
