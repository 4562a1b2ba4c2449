// Base of the last page after a live of an event's song: what it has brought there. New rewards open by themselves once
// all has been told.
#pragma once

#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/menu/live/EventResultModel.h"
#include "game/menu/parts/ResultView.h"

namespace game {

class EventResultView : public ResultView {
  protected:
    METHODS(EventResultView, ResultView, PlayAssetsAcquiredSE, OnEndAnimation, OnClickSelectMusic)

    virtual EventResultModel& Result() const = 0;
    virtual void ShowStart() = 0;
    virtual void ShowEnd() = 0;

  private:
    Ref<Picture> _picture, _logo;
    Ref<Object> _newEpisode, _buttons;
    FIELDS(EventResultView, (ResultView), _picture, _logo, _newEpisode, _buttons)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override { PlayClips(); }

    // ---- Moments of the clips
    void PlayAssetsAcquiredSE();
    Task<> OnEndAnimation();

    void OnClickSelectMusic() { Result().NavigateAsync(Result().GetMusicSelectScene(), false); }
};

}  // namespace game
