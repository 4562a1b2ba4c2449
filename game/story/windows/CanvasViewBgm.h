// Beside a CanvasView: the music that begins when it opens, by its label in the sheet Sound.
//
//   <Object add="Gallery CanvasGroup CanvasViewBgm" CanvasViewBgm.bgm="evening"/>
#pragma once

#include "game/story/script/AdvEngine.h"
#include "game/story/windows/CanvasView.h"

namespace game {

class CanvasViewBgm : public Component, public ICanvasViewTransition {
  public:
    void Open() override;
    void Close() override {}
    void CancelClosing() override {}
    bool IsPlaying() const override { return false; }  // nobody waits for it

  private:
    std::string _bgm;
    bool _isStopBgmIfNoneBgm = false;  // without music of its own it is silent there
    FIELDS(CanvasViewBgm, (), _bgm, _isStopBgmIfNoneBgm)

    Inject<AdvEngine> _engine;
};

}  // namespace game
