// One of the player's cards, and where it stands on the home screen.
#pragma once

#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/EnhScrollerController.h"

namespace game {

struct HomeCardData {
    std::string cardId;
    int level = 0, rank = 0;
    int place = 0;  // from 1; 0: it isn't there
    int rarity = 0, sort = 0;
    bool isDisabled = false;
};

class HomeCardCell : public EnhCellView<HomeCardData> {
    Ref<CardIcon> _card;
    Ref<Object> _isThere, _disabled;
    Ref<Text> _place;
    FIELDS(HomeCardCell, (ListCell), _card, _isThere, _disabled, _place)

    void UpdateCellView() override;
};

}  // namespace game
