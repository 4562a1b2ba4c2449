// Shows in the calibration how early or late the last tap was: where the note stood, and by how many steps.
#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/play/InGameController.h"

namespace game {

class NoteDisplayAdjustment : public Component {
  public:
    void Setup(InGameController& controller);

  private:
    void Update() override;
    void ShowTap(const MusicClock& clock, NoteBase& note);

    Ref<Text> _value;
    Ref<CanvasGroup> _group;
    FIELDS(NoteDisplayAdjustment, (), _value, _group)

    Ref<InGameController> _play;
    float _shownSeconds = 10;  // nothing to show before the first tap
};

}  // namespace game
