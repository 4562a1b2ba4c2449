#include "engine/ui/SafeAreaPadding.h"

#include "engine/ui/Ui.h"

namespace engine {

void SafeAreaPadding::Wake() {
    if (!Ui::Exists()) return;
    ApplySafeArea();
    Ui::Current().Resizing.Subscribe(this, [this] { ApplySafeArea(); });
}

void SafeAreaPadding::ApplySafeArea() {
    const Vec2 window = Ui::Current().WindowSize();
    const Box safe = Ui::Current().SafeArea();
    if (safe.Size().x > window.x || safe.Size().y > window.y) return;
    Transform& transform = GetObject().transform;
    transform.SetAnchors(safe.min / window, safe.max / window);
    transform.SetOffsets({0, 0}, {0, 0});
    constexpr float air = 64;  // above and below what fills the window
    transform.SetLocalScale(_needs > 0 ? std::min(1.f, transform.Size().y / (_needs + air)) : 1.f);
    if (_widest > 0 && transform.Size().x > _widest) transform.SetSize(0, _widest);
}

}  // namespace engine
