// A part of a story's interface that opens over the rest, such as the log. What lies beside it on its object says how it
// comes and goes; until it is there, and while it leaves, it takes no taps.
//
//   <Object active="false" add="Log CanvasGroup CanvasViewTransitionCrossFade"/>       class Log : public CanvasView
#pragma once

#include "engine/core/Event.h"
#include "engine/ui/CanvasGroup.h"
#include "game/Game.h"

namespace game {

class ICanvasViewTransition {
  public:
    virtual ~ICanvasViewTransition() = default;
    virtual void Open() = 0;
    virtual void Close() = 0;
    virtual void CancelClosing() = 0;
    virtual bool IsPlaying() const = 0;
};

enum class CanvasViewStatus { None, Opening, Opened, Closing, Closed };

class CanvasView : public Component {
  public:
    Event<> OnOpen, OnClose;

    void Open() { Open(_previous.Get()); }
    void Open(CanvasView* previous);  // one that is just leaving is gone first
    void Close();
    void Back();  // to the view that it was opened from
    CanvasViewStatus Status() const { return _status; }
    bool IsOpen() const { return _status == CanvasViewStatus::Opening || _status == CanvasViewStatus::Opened; }

  protected:
    FIELDS(CanvasView, ())
    void Update() override;

  private:
    template <class Call>
    void ForEachTransition(Call call);
    void GoOn();  // when nothing moves any more
    void EndClose();

    CanvasViewStatus _status = CanvasViewStatus::None;
    Ref<CanvasView> _previous;
};

// Fades the whole view.
class CanvasViewTransitionCrossFade : public Component, public ICanvasViewTransition {
  public:
    void Open() override { Fade(1); }
    void Close() override { Fade(0); }
    void CancelClosing() override { _fade.Complete(); }
    bool IsPlaying() const override { return _fade.IsActive(); }

  private:
    void Fade(float alpha);

    float _time = 0.2f;
    bool _unscaledTime = false;
    FIELDS(CanvasViewTransitionCrossFade, (), _time, _unscaledTime)
    Tween _fade;
};

}  // namespace game
