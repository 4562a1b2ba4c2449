// The picture of a play: a stage whose lights follow the music, the road, the notes and what touches give back.
#pragma once

#include "game/play/view/LaneEffects.h"
#include "game/play/view/NoteDisplays.h"

namespace game {

class PlayStage : public Component {
  public:
    // Draws everything that lies behind the widgets.
    void Draw(Vec2 window);

    FIELDS(PlayStage, ())

  private:
    void Wake() override;
    void DrawBackground(Vec2 window);
    void DrawLamps();

    Ref<InGameController> play;
    Ref<LaneEffects> effects;
    Ref<NoteDisplays> notes;
    Road road;
    Box painted;  // where the background picture lies, in window pixels
    Painter ground, onRoad, words;
    SpritePtr background, beam, glow;
};

}  // namespace game
