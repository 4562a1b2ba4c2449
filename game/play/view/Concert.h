// The concert behind the road: a stage whose screen and lamps follow the song, and a crowd that follows the player.
#pragma once

#include "engine/render/SmallDrawing.h"
#include "game/play/view/Mood.h"
#include "game/play/view/Painter.h"
#include "game/play/view/Performers.h"
#include "game/play/view/Road.h"
#include "game/play/view/SongLook.h"

namespace game {

class Concert {
  public:
    void Load();
    void SetPicture(SpritePtr picture) { _picture = std::move(picture); }  // the song's; none: a dark screen
    void SetLook(SongLook look) { _look = std::move(look); }

    Performers performers;

    // What the floor hides of the stage's lights would cost as much as what is seen of them.
    static constexpr Clip AboveFloor{{{-5000, -2}, {5000, 5000}}};

    void DrawSky(Painter& painter, Vec2 window, float floor);
    // At the far end: the origin is where the road meets the stage, `reach` how far to either side it shows.
    void DrawStage(Painter& painter, const Mood& mood, float musicSeconds, float reach);
    void DrawFloor(Painter& painter, const Mood& mood);
    void DrawCrowd(Painter& painter, const Mood& mood, const Road& road);

  private:
    struct Fan {
        Vec2 place;  // on the road's ground
        float late;  // how far behind the beat, in beats
        int look;
    };

    void DrawScreen(Painter& painter, const Mood& mood, float musicSeconds);
    void DrawLamps(Painter& painter, const Mood& mood);
    void DrawBeams(Painter& painter, const Mood& mood);
    void DrawStands(Painter& painter, const Mood& mood, float reach);
    void GatherCrowd(const Road& road);
    Color LampColor(size_t lamp, const Mood& mood) const;

    SongLook _look;
    SpritePtr _picture;
    std::vector<Fan> _crowd;
    float _crowdReach = 0;  // the road's, when it was gathered
    Mesh _beams;
    std::shared_ptr<SmallDrawing> _beamPicture;
    SpritePtr _allBeams, _stage, _beam, _glow, _pool, _stick, _fan, _jumpingFan;
};

}  // namespace game
