// A line of the table of odds: a heading, a rarity, a card, or a note.
#pragma once

#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct OddsRow {
    enum Template { Heading, Rarity, Card, Note, RarityHeading };
    int templateIndex = Heading;
    std::string name, artist, rate, cardId;
    int rarity = 0;
};

class OddsCell : public EnhCellView<OddsRow> {
    Ref<Text> _name, _artist, _rate;
    Ref<CardIcon> _card;
    std::vector<Ref<Object>> _rarities;  // a mark for each
    FIELDS(OddsCell, (ListCell), _name, _artist, _rate, _card, _rarities)

    void UpdateCellView() override;
};

}  // namespace game
