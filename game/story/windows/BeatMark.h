// Three bars that swing like a sound: the line waits for a tap.
#pragma once

#include "engine/ui/Graphic.h"
#include "game/Game.h"

namespace game {

class BeatMark : public Graphic {
  public:
    BeatMark() { _blocks = false; }

  private:
    void Update() override { MarkChanged(); }
    void Build(Mesh& mesh) override;
    FIELDS(BeatMark, (Graphic))
};

}  // namespace game
