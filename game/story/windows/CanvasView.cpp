#include "game/story/windows/CanvasView.h"

namespace game {

template <class Call>
void CanvasView::ForEachTransition(Call call) {
    for (const auto& component : GetObject().Components())
        if (auto* transition = dynamic_cast<ICanvasViewTransition*>(component.get())) call(*transition);
}

void CanvasView::Open(CanvasView* previous) {
    if (_status == CanvasViewStatus::Closing) {
        ForEachTransition([](ICanvasViewTransition& transition) { transition.CancelClosing(); });
        EndClose();
    }
    _status = CanvasViewStatus::Opening;
    _previous = previous;
    GetObject().SetActive(true);
    Get<CanvasGroup>()->SetInteractable(false);
    OnOpen();
    ForEachTransition([](ICanvasViewTransition& transition) { transition.Open(); });
    GoOn();
}

void CanvasView::Close() {
    if (!IsOpen()) return;
    _status = CanvasViewStatus::Closing;
    Get<CanvasGroup>()->SetInteractable(false);
    ForEachTransition([](ICanvasViewTransition& transition) { transition.Close(); });
    GoOn();
}

void CanvasView::Back() {
    Close();
    if (_previous) _previous->Open(_previous->_previous.Get());
}

void CanvasView::Update() { GoOn(); }

void CanvasView::GoOn() {
    if (_status != CanvasViewStatus::Opening && _status != CanvasViewStatus::Closing) return;
    bool isPlaying = false;
    ForEachTransition([&](const ICanvasViewTransition& transition) { isPlaying |= transition.IsPlaying(); });
    if (isPlaying) return;
    if (_status == CanvasViewStatus::Closing) return EndClose();
    _status = CanvasViewStatus::Opened;
    Get<CanvasGroup>()->SetInteractable(true);
}

void CanvasView::EndClose() {
    _status = CanvasViewStatus::Closed;
    GetObject().SetActive(false);
    OnClose();
}

void CanvasViewTransitionCrossFade::Fade(float alpha) {
    _fade.Kill();
    if (alpha > 0 && Get<CanvasGroup>()->Alpha() >= alpha) Get<CanvasGroup>()->SetAlpha(0);
    _fade = TweenFade(GetObject(), alpha, _time);
    _fade.SetEase(Ease::Linear).SetClock(_unscaledTime ? Clock::Unscaled : Clock::Game);
}

}  // namespace game
