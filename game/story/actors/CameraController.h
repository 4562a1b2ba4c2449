// Through whose eyes the artists are seen: as a rule all of them, else one of the cameras that an artist brings along. It
// goes from one view to the next; places behind them follow as far as they are away.
#pragma once

#include "game/characters/SoftValue.h"
#include "game/story/PageNow.h"
#include "game/story/actors/ActorStage.h"
#include "game/story/stage/StageGlance.h"

namespace game {

class CameraController : public Tracked {
  public:
    CameraController();

    // "0", "1" ...: one of these; "off": all who are there. Another number leaves the view to all, too.
    void ChangeCamera(std::string_view argument, const std::vector<Ref<VirtualCamera>>& cameras, float seconds);
    // Which of these is looked through; -1: none.
    int IndexOf(const std::vector<Ref<VirtualCamera>>& cameras) const;

    // Who brought them along is gone.
    void Forget(const std::vector<Ref<VirtualCamera>>& cameras) {
        if (IndexOf(cameras) >= 0) _active = nullptr;
    }

    // Nobody is there any more: the next view is there at once.
    void Clear();

    StageView View(float aspect);

  private:
    StageView Goal(float aspect, float passed);
    void Begin(float seconds);

    Inject<ActorStage> _stage;
    Inject<StageGlance> _glance;
    Inject<PageNow> _page;
    Ref<VirtualCamera> _active;
    bool _isOne = false;  // and not all
    int _version = -1, _opening = 0;  // of the stage, as it is seen
    float _aspect = 0;
    std::optional<StageView> _now;
    StageView _from;
    double _began = 0;
    float _seconds = 0;
    SoftValue<float> _lean;  // of the view of all, in metres to the right
    double _leant = -1;
};

}  // namespace game
