#include "engine/ui/SafeArea.h"

#include "engine/ui/Ui.h"

namespace engine {

namespace {
std::vector<SafeArea*>& All() {
    static std::vector<SafeArea*> areas;
    return areas;
}
}  // namespace

void SafeArea::Wake() {
    All().push_back(this);
    Fit();
}

void SafeArea::OnDestroy() { std::erase(All(), this); }

void SafeArea::FitAll() {
    for (SafeArea* area : All()) area->Fit();
}

void SafeArea::Fit() {
    if (!Ui::Exists()) return;
    const Vec2 window = Ui::Current().WindowSize();
    const Box safe = Ui::Current().SafeArea();
    if (safe.Size().x > window.x || safe.Size().y > window.y) return;
    Transform& transform = GetObject().transform;
    transform.SetAnchors(safe.min / window, safe.max / window);
    transform.SetOffsets({0, 0}, {0, 0});
    if (_widest > 0 && transform.Size().x > _widest) transform.SetSize(0, _widest);
}

}  // namespace engine
