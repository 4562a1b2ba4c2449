// The picture of a play, from back to front: the concert, the road, what touches gave back, the notes.
#pragma once

#include "engine/core/Container.h"
#include "game/play/LiveSessionRecord.h"
#include "game/play/view/Concert.h"
#include "game/play/view/InGameCameraController.h"
#include "game/play/view/NoteDisplays.h"

namespace game {

class PlayStage : public Component {
  public:
    // Draws everything that lies behind the widgets.
    void Draw(Vec2 window);

    FIELDS(PlayStage, ())

  private:
    void Wake() override;
    void Update() override;
    Task<> ShowSong();
    void Paint(Vec2 window);

    Inject<ClientMaster> _assets;
    Inject<LiveSessionRecord> _record;
    Ref<InGameController> _play;
    Ref<InGameCameraController> _camera;
    Ref<LaneEffects> _effects;
    Ref<NoteDisplays> _notes;
    Concert _concert;
    Mood _mood;
    Road _road;
    float _pauseSeconds = 0;
    Vec2 _painted{0};  // for a window of this size
    Painter _sky, _stage, _ground, _combo, _bands, _words, _onRoad, _countDown;
};

}  // namespace game
