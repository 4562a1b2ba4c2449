// What brings more points in the ranking event that is on: cards by their rank, artists, and types of cards.
#pragma once

#include "game/menu/live/EventBonusCell.h"
#include "game/menu/parts/CardPresenter.h"
#include "game/rules/EventBonusService.h"

namespace game {

class LiveBonusInfoModel : public CardPresenter {
  public:
    // None while no such event is on.
    std::vector<EventBonusRow> BuildRows() const;

  private:
    using Bonuses = Rows<TotalScoreRankingPointBonusEntity>;
    void AddCards(const Bonuses& bonuses, std::vector<EventBonusRow>& rows) const;
    template <class PictureOf>
    void AddPictures(const Bonuses& bonuses, std::string_view type, std::string_view heading, PictureOf pictureOf,
                     std::vector<EventBonusRow>& rows) const;

    Inject<EventBonusService> _bonuses;
};

}  // namespace game
