// The event in which the best score counts.
#pragma once

#include "game/menu/events/EventTopModel.h"
#include "game/menu/parts/ResultView.h"

namespace game {

class ScoreChallengeTopModel : public EventTopModel {
  public:
    ScoreChallengeTopModel() : EventTopModel(ConstantList::EVENT_TYPE_SCORE_CHALLENGE) {}

    uint64_t GetReached() const override;  // in any of its songs
    std::string FormatAmount(uint64_t amount) const override { return ResultView::WithZeros(int(amount), 7); }
    // In a list of many the zeros before them would only be in the way.
    std::string FormatThreshold(int threshold) const override { return std::to_string(threshold); }
    std::string GetToNextText(const EventReward& next) const override {
        return GetText("UI_TEXT_EVENT_SCORE_TO_REACH", TextArguments{FormatAmount(uint64_t(next.threshold))});
    }
    std::string GetGuide() const override { return "T50_04_01"; }
    EventMissionCount CountMissions() const override;

  private:
    // Without songs nobody can take part.
    Task<bool> FetchAsync(std::string eventId) override {
        co_return !GetMasterSubSystem().scoreChallengeMusics.GetByEventId(eventId).empty();
    }
    std::vector<EventReward> GetRewards(const EventEntity& event) const override;
    std::string GetFirstSong(const EventEntity& event) const override;
};

}  // namespace game
