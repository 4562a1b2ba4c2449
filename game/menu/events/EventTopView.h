// Base of the pages of events: their artists and the time left, what the player has reached, what comes next, and the
// ways to songs, rewards, missions and the story.
#pragma once

#include "engine/ui/Slider.h"
#include "game/app/SceneView.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/events/EventTopModel.h"
#include "game/menu/parts/RewardCell.h"

namespace game {

class EventTopView : public SceneView {
  protected:
    METHODS(EventTopView, SceneView, OnClickLive, OnClickStory, OnClickMission, OnClickReward, OnClickHelp,
            OnClickReturn)

    virtual EventTopModel& Event() const = 0;
    virtual SceneId RewardScreen() const = 0;
    virtual void ShowReached() = 0;
    // The player hears of it when the event is over meanwhile.
    void GoTo(SceneId scene) {
        if (Event().CheckEventOpen()) Event().NavigateAsync(scene);
    }

  private:
    Ref<Object> _root;  // all that belongs to the event
    Ref<Picture> _picture, _logo;
    Ref<Text> _timeLeft, _period;
    Ref<RewardCell> _nextReward;
    Ref<Text> _toNext;
    Ref<Gauge> _nextShare;
    Ref<Object> _rewards, _next, _allReached;
    Ref<Text> _missionCount;
    Ref<Button> _storyButton;
    Ref<Object> _missionBadge, _storyBadge;
    FIELDS(EventTopView, (SceneView), _root, _picture, _logo, _timeLeft, _period, _nextReward, _toNext, _nextShare,
           _rewards, _next, _allReached, _missionCount, _storyButton, _missionBadge, _storyBadge)

    Task<> PlatformOnFocus(bool isLoad) override;
    void Update() override;
    void ShowNextReward();
    void ShowMissions();

    void OnClickLive();
    void OnClickStory();
    void OnClickMission() { GoTo("M10_06"); }
    void OnClickReward() { GoTo(RewardScreen()); }
    void OnClickHelp();
    void OnClickReturn() { Event().NavigateAsync("M02_01", false); }

    Inject<SpotTutorialService> _guides;
    GainedObject _nextObject;
    float _untilNextLook = 0;
};

}  // namespace game
