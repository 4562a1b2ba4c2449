#include "game/menu/decks/M07_06View.h"

#include "engine/ui/BusyButton.h"

namespace game {

Task<> M07_06View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _editing->Load();
    else _editing->Refresh();
    _deckName->SetText(_editing->GetDeckName());
    Refresh();
    return {};
}

void M07_06View::Refresh() {
    for (size_t i = 0; i < _slots.size(); ++i) _slots[i]->ShowCard(_editing->Cards()[i]);
    _power->Show(_editing->GetPower());
    _buttonAllReset->SetInteractable(!_editing->IsEmpty());
    SelectSlot(_editing->GetSlot());
    RefreshList();
}

void M07_06View::SelectSlot(int slot) {
    _editing->SelectSlot(slot);
    for (size_t i = 0; i < _slots.size(); ++i) _slots[i]->Select(int(i) == slot);
    _invalidate->SetActive(slot == DeckEditModel::NoSlot);
}

void M07_06View::OnClickCard(const CardIconCellData& card) {
    if (card.cardId == _slots[size_t(_editing->GetSlot())]->Id()) return;  // stands there already
    if (!_editing->Place(card.cardId)) {
        _editing->NavigateAsync("M07_07");  // a window, which has a sound of its own
        return;
    }
    _model->PlayTap();
    Refresh();
}

void M07_06View::OnHoldCard(const CardIconCellData& card) {
    _model->PlayTap();
    CardListView::OnHoldCard(card);
}

void M07_06View::OnClickAllReset() {
    _editing->Clear();
    Refresh();
}

Task<> M07_06View::OnClickSave() {
    const BusyButton busy(*_buttonSave);
    if (co_await _editing->SaveAsync()) _editing->BackAsync();
}

}  // namespace game
