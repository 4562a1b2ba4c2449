#include "game/menu/events/EventTopView.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "game/sound/SoundController.h"

namespace game {

Task<> EventTopView::PlatformOnFocus(bool) {
    Event().GetSoundController()->PlayBgm("mu_qex_eventbgm", "mu_outgame", 1);
    const bool isThere = co_await Event().LoadAsync();
    _root->SetActive(isThere);
    if (!isThere) co_return;
    const auto event = Event().FindEvent();
    _picture->SetAddress(event->image_id);
    _logo->SetAddress(event->logo_id);
    _period->SetText(Event().GetPeriodText(*event));
    _timeLeft->SetText(Event().GetTimeLeftText());
    ShowReached();
    ShowNextReward();
    ShowMissions();
    const EventStory story = Event().FindStory();
    _storyButton->GetObject().SetActive(!story.scenarioId.empty());
    _storyBadge->SetActive(story.isNew);
}

void EventTopView::ShowNextReward() {
    const std::vector<EventReward> rewards = Event().BuildRewards();
    const auto next = std::ranges::find(rewards, false, &EventReward::isReached);
    const bool isAll = next == rewards.end();
    _rewards->SetActive(!rewards.empty());  // not every event has any
    _next->SetActive(!isAll);
    _allReached->SetActive(isAll);
    if (isAll) return;
    _nextObject = next->object;
    _nextReward->SetData(_nextObject);
    _nextReward->SetName(next->name);
    const int from = next == rewards.begin() ? 0 : std::prev(next)->threshold;
    _nextShare->SetValue(float(Event().GetReached() - uint64_t(from)) / float(next->threshold - from));
    _toNext->SetText(Event().GetToNextText(*next));
}

void EventTopView::ShowMissions() {
    const EventMissionCount missions = Event().CountMissions();
    _missionCount->SetText(Join(missions.achieved, " / ", missions.total));
    _missionBadge->SetActive(missions.hasReward);
}

// Events end while somebody looks at them.
void EventTopView::Update() {
    if ((_untilNextLook -= World::Current().time.delta) > 0) return;
    _untilNextLook = 1;
    if (_root->IsActive() && _guides->IsLookedAt(SceneId(GetScene().Name())) && Event().CheckEventOpen())
        _timeLeft->SetText(Event().GetTimeLeftText());
}

void EventTopView::OnClickLive() {
    Event().ChooseSong();
    GoTo("M03_19");
}

void EventTopView::OnClickStory() {
    Event().ChooseStory();
    GoTo("M04_01");
}

void EventTopView::OnClickHelp() {
    if (Event().CheckEventOpen()) _guides->ShowTutorialPages(Event().GetGuide());
}

}  // namespace game
