// What makers try a song out with: `./play --rehearse`. It is made for a rehearsal alone and shows with the play's
// switch IsActiveDebugUIs; a button beside it turns that on and off.
#pragma once

#include "game/play/debug/PlayPanel.h"

namespace game {

class InGameDebugView : public PlayPanel {
  public:
    static InGameDebugView& Open(InGameController& play);
    // What belongs to the time before the song.
    void SetVisible(bool visible);

  private:
    void Wake() override;
    void Fold() { _play->IsActiveDebugUIs = !_play->IsActiveDebugUIs; }

    std::vector<Ref<Object>> _debugViews;
    FIELDS(InGameDebugView, (), _debugViews)
    METHODS(InGameDebugView, PlayPanel, Fold)
};

}  // namespace game
