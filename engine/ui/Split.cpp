#include "engine/ui/Split.h"

#include "engine/ui/Ui.h"

namespace engine {

void Split::Wake() {
    if (!Ui::Exists()) return;
    for (const auto& child : GetObject().Children())
        _margins.push_back({child->transform.OffsetMin(), child->transform.OffsetMax()});
    Place();
    Ui::Current().Resizing.Subscribe(this, [this] { Place(); });
}

void Split::Place() {
    const Vec2 window = Ui::Current().WindowSize();
    const bool isWide = window.x > window.y;
    const Vec2 part = isWide ? _wide : _tall;
    const auto& children = GetObject().Children();
    for (size_t i = 0; i < 2 && i < std::min(children.size(), _margins.size()); ++i) {
        Transform& transform = children[i]->transform;
        const float from = i == 0 ? 0 : 1 - part[1], to = i == 0 ? part[0] : 1;
        // Heights are counted from above.
        if (isWide) transform.SetAnchors({from, 0}, {to, 1});
        else transform.SetAnchors({0, 1 - to}, {1, 1 - from});
        const float above = isWide && i == 1 ? _above : 0, below = isWide && i == 0 ? _below : 0;
        transform.SetOffsets(_margins[i].low + Vec2(0, below), _margins[i].high - Vec2(0, above));
    }
}

}  // namespace engine
