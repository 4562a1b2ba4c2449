// The deck's artists on the stage, small and far: they dance in time with the song. All their pictures are made before it
// begins, so a frame of the play costs no more with them.
#pragma once

#include "engine/model/FigureSheet.h"
#include "game/play/view/Mood.h"
#include "game/play/view/Painter.h"

namespace game {

class Performers : public Tracked {
  public:
    // The artists of these cards, the leader first. Who comes twice stands there once.
    Task<> Invite(std::vector<std::string> cards);
    // While no notes come one more picture is made in each frame.
    void Rehearse(bool mayWork);
    bool AreThere() const { return !_dancers.empty(); }
    // The origin is the middle of the stage's front.
    void Draw(Painter& painter, const Mood& mood) const;

  private:
    struct Dancer {
        std::shared_ptr<FigureSheet> sheet;
        SpritePtr sprite;  // the same for the painter
    };
    std::vector<Dancer> _dancers;
    int _invitation = 0;
};

}  // namespace game
