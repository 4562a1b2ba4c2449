#include "game/menu/decks/M07_06View.h"

#include "engine/ui/BusyButton.h"

namespace game {

Task<> M07_06View::PlatformOnFocus(bool isLoad) {
    if (isLoad) _deck->Load();
    else _deck->Refresh();
    _deckName->SetText(_deck->GetDeckName());
    Refresh();
    return {};
}

void M07_06View::Refresh() {
    for (size_t i = 0; i < _slots.size(); ++i) _slots[i]->ShowCard(_deck->Cards()[i]);
    _power->Show(_deck->GetPower());
    _buttonAllReset->SetInteractable(!_deck->IsEmpty());
    SelectSlot(_deck->GetSlot());
    RefreshList();
}

void M07_06View::SelectSlot(int slot) {
    _deck->SelectSlot(slot);
    for (size_t i = 0; i < _slots.size(); ++i) _slots[i]->Select(int(i) == slot);
    _invalidate->SetActive(slot == DeckEditModel::NoSlot);
}

void M07_06View::OnClickCard(const CardIconCellData& card) {
    if (card.cardId == _slots[size_t(_deck->GetSlot())]->Id()) return;  // stands there already
    if (_deck->Place(card.cardId)) Refresh();
    else _deck->NavigateAsync(SceneId::M07_07);
}

void M07_06View::OnClickAllReset() {
    _deck->Clear();
    Refresh();
}

Task<> M07_06View::OnClickSave() {
    const BusyButton busy(*_buttonSave);
    if (co_await _deck->SaveAsync()) _deck->BackAsync();
}

}  // namespace game
