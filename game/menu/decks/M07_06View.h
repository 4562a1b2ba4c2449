// Changes a deck: a place above, then a card from the list below.
#pragma once

#include "game/menu/decks/DeckEditModel.h"
#include "game/menu/parts/CardListView.h"
#include "game/menu/parts/CardUI.h"
#include "game/menu/parts/PowerNumber.h"

namespace game {

class M07_06View : public CardListView {
    std::vector<Ref<CardUI>> _slots;  // the leader first
    Ref<Text> _deckName;
    Ref<PowerNumber> _power;
    Ref<Button> _buttonAllReset, _buttonSave;
    Ref<Object> _invalidate;  // covers the list while no place is selected
    FIELDS(M07_06View, (CardListView), _slots, _deckName, _power, _buttonAllReset, _buttonSave, _invalidate)
    METHODS(M07_06View, CardListView, OnClickSlot, OnHoldSlot, OnClickPower, OnClickAllReset, OnClickSave)

    Task<> PlatformOnFocus(bool isLoad) override;
    std::vector<CardIconCellData> BuildCells(const CardSortState& state) override {
        return _model->BuildCells(state, _editing->Cards());
    }
    void Refresh();
    void SelectSlot(int slot);

    void OnClickSlot(int slot) { SelectSlot(slot == _editing->GetSlot() ? DeckEditModel::NoSlot : slot); }
    void OnHoldSlot(int slot) { _model->OpenCard(_slots[size_t(slot)]->Id()); }
    void OnClickCard(const CardIconCellData& card) override;
    void OnHoldCard(const CardIconCellData& card) override;
    void OnClickPower() { _editing->PrepareForPowerDetail(); }
    void OnClickAllReset();
    Task<> OnClickSave();
    void OnClickReturn() override { _editing->LeaveAsync(); }

    Inject<DeckEditModel> _editing;
};

}  // namespace game
