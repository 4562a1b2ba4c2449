// A present in the box, or one that was received:
//
//   EnhScrollerController<PresentItem> _presents;     // <List field="_presents" cell="PresentItem"/>
//   void OnClickPresent(const RecordPtr<Gift>& present);
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/EveryIconS.h"
#include "game/player/GiftApiService.h"

namespace game {

class PresentItem : public EnhCellView<RecordPtr<Gift>> {
    Ref<EveryIconS> _icon;
    Ref<Text> _count, _name, _message;
    Ref<Text> _period;  // how long it waits, or since when the player has it
    Ref<Object> _button, _received;
    FIELDS(PresentItem, (ListCell), _icon, _count, _name, _message, _period, _button, _received)

    void UpdateCellView() override;
    std::string GetPeriodText() const;
};

}  // namespace game
