// The points that a live has earned in the event, with all that has added to them.
#pragma once

#include "game/menu/live/EventResultView.h"
#include "game/menu/live/M03_11Card.h"

namespace game {

class M03_11View : public EventResultView {
    Ref<Text> _points, _deckBonus;
    Ref<Object> _ticket;
    Ref<Text> _useTickets, _magnification;
    std::vector<Ref<M03_11Card>> _cards;  // the supporter's comes last
    Ref<Object> _friendTag, _guestTag;
    FIELDS(M03_11View, (EventResultView), _points, _deckBonus, _ticket, _useTickets, _magnification, _cards, _friendTag,
           _guestTag)
    METHODS(M03_11View, EventResultView, CountBonus, CountPoints)

    EventResultModel& Result() const override { return *_model; }
    void ShowStart() override;
    void ShowEnd() override;

    // ---- Moments of the clips
    void CountBonus(int card);  // after the cards' the whole deck's
    void CountPoints();

    Inject<TotalScoreRankingResultModel> _model;
    EventPoints _result;
};

}  // namespace game
