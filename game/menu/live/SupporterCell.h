// Somebody who lends a card, with what it brings to the chosen song.
#pragma once

#include "game/menu/live/SupporterSelectModel.h"
#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/rules/CardSkills.h"

namespace game {

class SupporterCell : public EnhCellView<SupporterCellData, SupporterSelectModel> {
    Ref<CardIcon> _card;
    Ref<Text> _name, _skill, _power, _eventBonus, _songBonus;
    Ref<Object> _friend, _selected, _eventBonusRow, _songBonusRow;
    FIELDS(SupporterCell, (ListCell), _card, _name, _skill, _power, _eventBonus, _songBonus, _friend, _selected,
           _eventBonusRow, _songBonusRow)

    void UpdateCellView() override;

    Inject<CardSkills> _skills;
};

}  // namespace game
