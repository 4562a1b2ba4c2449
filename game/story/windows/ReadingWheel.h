// The mouse wheel over a story: down reads on like a tap, up opens the log. Beside the canvas that is to have it.
#pragma once

#include "engine/ui/Control.h"
#include "game/story/script/AdvUiManager.h"

namespace game {

class ReadingWheel : public Control {
  public:
    bool StopsPointers() const override { return false; }

  private:
    FIELDS(ReadingWheel, (Control))
    bool TakesWheel() const override { return true; }
    void OnWheel(Vec2 notches) override;

    Inject<AdvUiManager> _ui;
    Inject<AdvConfig> _config;
    double _readyAt = 0;
};

}  // namespace game
