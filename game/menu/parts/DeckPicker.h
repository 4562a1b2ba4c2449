// Chooses one of the player's decks: its name, and a tab for each deck between two arrows.
//
//   <DeckPicker field="_picker"/>        _picker->Changed.Subscribe(this, [this] { Refresh(); });
#pragma once

#include "game/menu/parts/DeckTabCell.h"
#include "game/menu/parts/SelectedDeck.h"

namespace game {

class DeckPicker : public Component {
  public:
    Event<> Changed;  // by the player

    // The deck that is chosen now.
    void Show();

  private:
    void OnEnable() override { Show(); }
    void Update() override;
    void ShowChosen();
    void FitTabs(float width);
    void Choose(int deckNo);
    void ScrollToChosen(float seconds);

    // The tabs stay where they are: the next tap may follow at once.
    void OnClickDeckTab(const DeckTabData& tab) { Choose(tab.deckNo); }
    void OnClickPrevious() { Turn(-1); }
    void OnClickNext() { Turn(1); }
    void Turn(int by);

    Ref<Text> _name;
    EnhScrollerController<DeckTabCell> _tabs;
    FIELDS(DeckPicker, (), _name, _tabs)
    METHODS(DeckPicker, Component, OnClickDeckTab, OnClickPrevious, OnClickNext)

    Inject<SelectedDeck> _deck;
    bool _isOutOfSight = false;
    float _width = 0;  // of the list; so many tabs are seen there
    int _tabsInView = 1;
};

}  // namespace game
