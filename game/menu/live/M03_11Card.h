// A card that has played, with what it has added to the event points.
#pragma once

#include "game/app/ScreenPresenter.h"
#include "game/menu/live/TotalScoreRankingResultModel.h"
#include "game/menu/parts/CardIcon.h"

namespace game {

class M03_11Card : public Component {
  public:
    void SetCard(const EventPoints::Card& card);
    void ShowBonus(int rate);  // in tenths of a percent

  private:
    Ref<CardIcon> _card;
    Ref<Text> _bonus;
    FIELDS(M03_11Card, (), _card, _bonus)

    Inject<ScreenPresenter> _texts;
};

}  // namespace game
