#include "game/menu/parts/ListHost.h"

namespace game {

void ListHost::LateUpdate() {
    if (_beside->IsScrolling()) return;  // perhaps pulled past its end
    constexpr float least = 440, most = 1100, gap = 40;
    const Transform& list = _beside->GetObject().transform;
    const auto& rows = _beside->Container().Children();
    float room = 0;
    if (_beside->GetObject().IsActive() && !rows.empty()) {
        const Transform& last = rows.back()->transform;
        room = list.ToLocal(last.ToWorld({0, last.Rect().min.y, 0})).y - list.Rect().min.y - gap;
    }
    _artist->SetActive(room >= least);
    _artist->transform.SetSize(1, std::min(room, most));
}

}  // namespace game
