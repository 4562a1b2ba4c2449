// Through whose eyes the artists are seen: as a rule all of them, else one of the cameras that an artist brings along. It
// goes from one view to the next; places behind them follow as far as they are away.
#pragma once

#include "game/story/actors/ActorStage.h"
#include "game/story/saves/AdvSaveManager.h"

namespace game {

class CameraController {
  public:
    // "0", "1" ...: one of these; "off": all who are there. Another number leaves the view to all, too.
    void ChangeCamera(std::string_view argument, const std::vector<Ref<VirtualCamera>>& cameras, float seconds);
    void Clear();  // all who are there, at once

    StageView View(float aspect);
    // How a flat picture that stands so far behind the artists, and fills the view when all is calm, has moved: its
    // scale about the middle, and its shift in heights of the view.
    struct Parallax {
        float scale = 1;
        Vec2 shift{0};
    };
    Parallax ParallaxAt(float metresBehind, float aspect);

  private:
    StageView Goal(float aspect) const { return _active ? _active->View() : _stage->ViewOfAll(aspect); }
    void Begin(float seconds);

    Inject<ActorStage> _stage;
    Ref<VirtualCamera> _active;
    bool _isOne = false;  // and not all
    int _version = -1;    // of the stage, as it is seen
    std::optional<StageView> _now;
    StageView _from;
    double _began = 0;
    float _seconds = 0;
};

}  // namespace game
