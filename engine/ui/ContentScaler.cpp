#include "engine/ui/ContentScaler.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Ui.h"

namespace engine {

void ContentScaler::Wake() {
    Setup();
    if (Ui::Exists()) Ui::Current().Resizing.Subscribe(this, [this] { Rescale(); });
}

void ContentScaler::Setup() {
    const Canvas* canvas = FindCanvas();
    if (_baseHeight != 0 || !canvas) return;
    const Transform& transform = GetObject().transform;
    const float share = transform.AnchorMax().y - transform.AnchorMin().y;
    _lastCanvasHeight = canvas->Reference().y;
    _baseHeight = _lastCanvasHeight * share + transform.SizeDelta().y;
    _basePosition = transform.AnchoredPosition();
    Rescale();
}

void ContentScaler::Rescale() {
    const Canvas* canvas = FindCanvas();
    const float height = canvas->GetObject().transform.Size().y;
    if (height == _lastCanvasHeight) return;
    _lastCanvasHeight = height;
    const float factor = height / canvas->Reference().y;
    Transform& transform = GetObject().transform;
    const float share = transform.AnchorMax().y - transform.AnchorMin().y;
    transform.SetAnchoredPosition({transform.AnchoredPosition().x, factor * _basePosition.y});
    // Counted from the whole canvas, so that a safe area around it still cuts off its part.
    transform.SetSizeDelta({transform.SizeDelta().x, factor * _baseHeight - share * height});
}

}  // namespace engine
