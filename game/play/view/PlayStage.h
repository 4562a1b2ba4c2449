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

    Ref<InGameController> _play;
    Ref<LaneEffects> _effects;
    Ref<NoteDisplays> _notes;
    Road _road;
    Box _painted;  // where the background picture lies, in window pixels
    Painter _ground, _onRoad, _words;
    SpritePtr _background, _beam, _glow;
};

}  // namespace game
