// A line of the table that says what brings more event points: words, or pictures beside each other.
#pragma once

#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct EventBonusRow {
    enum Template { Heading, Cards, Ranks, Pictures };
    int templateIndex = Heading;
    std::vector<std::string> contents;  // words; ids of cards; addresses of pictures
};

class EventBonusCell : public EnhCellView<EventBonusRow> {
    std::vector<Ref<Text>> _texts;
    std::vector<Ref<CardIcon>> _cards;
    std::vector<Ref<Picture>> _pictures;
    FIELDS(EventBonusCell, (ListCell), _texts, _cards, _pictures)

    void UpdateCellView() override;
};

}  // namespace game
