#include "game/menu/parts/CountBadge.h"

namespace game {

void CountBadge::Show(int count) {
    constexpr int most = 99;
    GetObject().SetActive(count > 0);
    _count->SetText(std::to_string(std::min(count, most)));
}

}  // namespace game
