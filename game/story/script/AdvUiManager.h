// What the reader's interface is told and asked: is the window to be shown, was there a tap. This one has no looks;
// AdvCanvasManager is the one on the screen.
#pragma once

#include "engine/core/Container.h"
#include "game/Game.h"

namespace game {

class AdvPage;

enum class AdvUiStatus { Default, Backlog, HideMessageWindow };

class AdvUiManager {
  public:
    virtual ~AdvUiManager() = default;

    virtual void Open() { ChangeStatus(AdvUiStatus::Default); }
    virtual void Close() {}
    // Before the threads run, in every frame.
    virtual void Update();

    AdvUiStatus Status() const { return _status; }
    void SetStatus(AdvUiStatus status) {
        if (status != _status) ChangeStatus(status);
    }

    // A tap, or what the game's own interface reports. Both last one frame.
    bool IsInputTrig = false, IsInputTrigCustom = false;

    bool IsShowingMessageWindow() const { return _isShowingMessageWindow; }
    virtual void ShowMessageWindow() { _isShowingMessageWindow = true; }
    virtual void HideMessageWindow() { _isShowingMessageWindow = false; }
    void OnBeginPage() { HideMessageWindow(); }
    void OnEndPage() { HideMessageWindow(); }
    void Clear();

  protected:
    virtual void ChangeStatus(AdvUiStatus status) { _status = status; }

    Inject<AdvPage> _page;

  private:
    AdvUiStatus _status = AdvUiStatus::Default;
    bool _isShowingMessageWindow = false;
};

}  // namespace game
