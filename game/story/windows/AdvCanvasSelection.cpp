#include "game/story/windows/AdvCanvasSelection.h"

#include "engine/ui/CanvasGroup.h"

namespace game {

void AdvCanvasSelection::Init(const AdvSelectionItem& item, std::function<void(AdvCanvasSelection&)> onTap) {
    _data = item;
    _text->SetText(item.text);
    GetButton().Clicked.Subscribe(this, [this, onTap = std::move(onTap)] { onTap(*this); });
}

// A reader who taps from line to line must not take what comes up under the finger.
void AdvCanvasSelection::Enter(float delay) {
    constexpr float seconds = 0.25f;
    GetObject().GetOrAdd<CanvasGroup>().SetAlpha(0);
    GetObject().transform.SetLocalScale(0.92f);
    GetButton().SetInteractable(false);
    TweenScale(GetObject(), 1, seconds).SetDelay(delay).SetEase(Ease::OutBack);
    TweenFade(GetObject(), 1, seconds).SetDelay(delay).OnComplete([this] { GetButton().SetInteractable(true); });
}

void AdvCanvasSelection::Leave(bool isTaken) {
    GetButton().SetInteractable(false);
    TweenScale(GetObject(), isTaken ? 1.05f : 0.96f, 0.15f);
    TweenFade(GetObject(), 0, 0.15f).SetDelay(isTaken ? 0.2f : 0).OnComplete([this] { GetObject().Destroy(); });
}

}  // namespace game
