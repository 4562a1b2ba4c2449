// The words and numbers that stand on the road: their letters are laid out once for a window.
#pragma once

#include "game/play/NoteJudgement.h"
#include "game/play/view/Painter.h"

namespace game {

class RoadText {
  public:
    // For so many window pixels to a unit of the design.
    void Fit(float scale);

    PerJudgement<Mesh> judgements;
    std::array<Mesh, 3> timings;  // by JudgeTiming
    std::array<Mesh, 4> keys;     // the letters that press the lanes
    Mesh combo, ready;

    // Around `middle` in window pixels.
    void AddNumber(Painter& painter, int number, Vec2 middle, float size, const Color& tint) const;

    static const PerJudgement<Color> Colors;

  private:
    float _scale = 0;
    int _generation = 0;
    std::array<Mesh, 10> _digits;
    float _digitWidth = 0;
};

}  // namespace game
