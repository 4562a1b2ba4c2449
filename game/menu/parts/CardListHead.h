// Stands above a list of cards and says how it is ordered and what it leaves out. Its buttons change that.
//
//   <CardListHead field="_head"/>
//   _head->Turned.Subscribe(this, [this] { ... });       the other way round: the list is to be shown again
//   CardSortState& state = _head->GetState();            filter and sort by it, at each focus
//   _head->Show(GetSortKeyLabel(state), cells.size(), CountAll());
//
// The dialogs behind the buttons change the state of the screen below them, which gets the focus back.
#pragma once

#include "engine/ui/Text.h"
#include "game/app/ScreenPresenter.h"
#include "game/menu/parts/CardListService.h"

namespace game {

class CardListHead : public Component {
  public:
    Event<> Turned;

    // Of the screen that this stands on. It stays from visit to visit.
    CardSortState& GetState();
    void Show(const std::string& order, size_t shown, size_t all);

  private:
    CardSortKey _defaultKey = CardSortKey::TotalPower;
    Ref<Text> _count, _all, _order, _summary;
    Ref<Icon> _direction;
    Ref<Object> _isFiltered;
    FIELDS(CardListHead, (), _defaultKey, _count, _all, _order, _summary, _direction, _isFiltered)
    METHODS(CardListHead, Component, OnClickDirection)

    void OnClickDirection();

    Inject<ScreenPresenter> _screens;
    Inject<CardListService> _lists;
};

}  // namespace game
