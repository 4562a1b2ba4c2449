// A player in a ranking, with the deck and the titles that brought the place.
#pragma once

#include "game/menu/events/EventPlace.h"
#include "game/menu/events/EventRankingModel.h"
#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/TitleIcon.h"

namespace game {

class EventRankingCell : public EnhCellView<RecordPtr<RankingPlayer>, EventRankingModel> {
    Ref<EventPlace> _place;
    Ref<Text> _name, _score;
    Ref<Object> _friend, _myself;
    std::vector<Ref<CardIcon>> _cards;
    std::vector<Ref<TitleIcon>> _titles;
    FIELDS(EventRankingCell, (ListCell), _place, _name, _score, _friend, _myself, _cards, _titles)

    void UpdateCellView() override;
};

}  // namespace game
