// Every message box of the game. Queued ones come one after the other, the others at once in front of
// everything, the input blocker included.
#pragma once

#include <deque>

#include "engine/core/Object.h"
#include "game/app/DialogView.h"

namespace game {

class DialogSystem {
  public:
    // Where dialogs are put, given by the root scene.
    void Initialize(Ref<Object> dialogRoot, Ref<Object> dialogRootFront);

    // The number of the button: 1, 2, or 0 for the background. Cancelled by ClearAll. Waits for the roots.
    Task<int> Show(int type, DialogText text, bool enabledBackgroundClick, bool queue);
    bool IsShowing() const { return _isShowing; }
    // Closes everything at once; whoever waits is cancelled.
    void ClearAll();

  private:
    Ref<Object> _root, _rootFront;
    bool _isShowing = false;
    CancelSource _cancel;
    std::deque<int> _queue;  // ids in the order of their requests; the first one may be seen
    int _nextId = 0;
};

}  // namespace game
