// The event in which every live adds points, and players are ranked by them.
#pragma once

#include "engine/data/Format.h"
#include "game/menu/events/EventTopModel.h"
#include "game/player/EventRankingApiService.h"

namespace game {

class TotalScoreRankingTopModel : public EventTopModel {
  public:
    TotalScoreRankingTopModel() : EventTopModel(ConstantList::EVENT_TYPE_TOTAL_SCORE_RANKING) {}

    uint64_t GetReached() const override { return _ranking->MyRank.score; }
    std::string FormatAmount(uint64_t amount) const override { return *Format("{0:#,0}", amount); }
    std::string GetToNextText(const EventReward& next) const override {
        return GetText("UI_TEXT_EVENT_POINTS_TO_NEXT",
                       TextArguments{FormatAmount(uint64_t(next.threshold) - GetReached())});
    }
    std::string GetGuide() const override { return "T50_03_01"; }
    // 0: none yet, or too far behind to be counted.
    int GetPlace() const { return _ranking->GetMyPlace(); }
    std::string GetUnrankedText() const { return EventPresenter::GetUnrankedText(*_ranking); }
    // The next screen shows the players of this event.
    void ChooseRanking();

    EventMissionCount CountMissions() const override;

  private:
    Task<bool> FetchAsync(std::string eventId) override { return _ranking->GetMyRankingAsync(eventId); }
    std::vector<EventReward> GetRewards(const EventEntity& event) const override;
    std::string GetFirstSong(const EventEntity& event) const override;

    Inject<EventRankingApiService> _ranking;
};

}  // namespace game
