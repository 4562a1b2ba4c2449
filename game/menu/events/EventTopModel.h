// An event as its own screens show it: what the player has reached in it, what that earns, its missions and its story.
// Each kind of event has a model of its own.
#pragma once

#include "game/menu/events/EventPresenter.h"
#include "game/menu/parts/ChosenStory.h"
#include "game/player/MissionApiService.h"
#include "game/rules/EventBonusService.h"

namespace game {

// What an event pays for so many points, or for such a score.
struct EventReward {
    int threshold = 0;
    GainedObject object;  // until it is reached: what comes for this player
    bool isReached = false;
    std::string name;
};

struct EventMissionCount {
    int achieved = 0, total = 0;
    int bonusRate = 0;       // what the achieved ones add to the score, in tenths of a percent
    bool hasReward = false;  // one waits to be received
};

struct EventStory {
    std::string scenarioId;  // empty: the player has none yet
    bool isNew = false;
};

class EventTopModel : public EventPresenter {
  public:
    // As the server knows it now. False: the player has been told why not, and doesn't stay.
    Task<bool> LoadAsync();
    // The one that is on now; none when there is none.
    RowPtr<EventEntity> FindEvent() const { return _bonuses->FindCurrentEvent(_type); }
    // False: it is over, also when the next one is on, and the player is on the way home.
    bool CheckEventOpen();

    std::string GetTimeLeftText() const;

    // Points or a score.
    virtual uint64_t GetReached() const = 0;
    virtual std::string FormatAmount(uint64_t amount) const = 0;
    virtual std::string FormatThreshold(int threshold) const { return FormatAmount(uint64_t(threshold)); }
    virtual std::string GetToNextText(const EventReward& next) const = 0;
    virtual std::string GetGuide() const = 0;
    std::vector<EventReward> BuildRewards() const;  // the lowest threshold first
    virtual EventMissionCount CountMissions() const = 0;
    EventStory FindStory() const;

    // The list of songs opens at the event's first one, and the list of episodes with its story.
    void ChooseSong();
    void ChooseStory() { _shared->Of<ChosenStory>().id = FindStory().scenarioId; }

  protected:
    explicit EventTopModel(std::string_view type) : _type(type) {}

    virtual Task<bool> FetchAsync(std::string /*eventId*/) { co_return true; }
    virtual std::vector<EventReward> GetRewards(const EventEntity& event) const = 0;
    virtual std::string GetFirstSong(const EventEntity& event) const = 0;
    void Count(std::string_view missionId, int bonusRate, EventMissionCount& count) const;

    Inject<PlayerDataService> _player;

  private:
    GainedObject ReplaceOwned(const GainedObject& object) const;

    std::string_view _type;
    std::string _shownId;  // of the event that was loaded last
    Inject<EventBonusService> _bonuses;
    Inject<MissionApiService> _missions;
    Inject<ApiCallExecutor> _executor;
};

}  // namespace game
