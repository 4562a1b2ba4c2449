// Dots that go round while the player waits.
#pragma once

#include "engine/ui/Graphic.h"

namespace engine {

class Spinner : public Graphic {
  public:
    Spinner() { _blocks = false; }

  private:
    void Update() override;
    void Build(Mesh& mesh) override;
    FIELDS(Spinner, (Graphic))
};

}  // namespace engine
