// The player's decks: the cards of one, what it is worth, and the ways to change it.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/decks/DeckListModel.h"
#include "game/menu/parts/CardArt.h"
#include "game/menu/parts/CardMenuModel.h"
#include "game/menu/parts/CardUI.h"
#include "game/menu/parts/DeckPicker.h"
#include "game/menu/parts/PowerNumber.h"

namespace game {

class M07_02View : public ScreenView<DeckListModel> {
    Ref<CardArt> _leader;  // in the free side of wide windows
    Ref<DeckPicker> _picker;
    std::vector<Ref<CardUI>> _cards;  // the leader first
    Ref<PowerNumber> _power;
    Ref<Button> _buttonReset;
    FIELDS(M07_02View, (SceneView), _leader, _picker, _cards, _power, _buttonReset)
    METHODS(M07_02View, SceneView, OnClickCard, OnHoldCard, OnClickPower, OnClickReset, OnClickReturn)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void Refresh();

    void OnClickCard(int slot) { _model->EditSlot(slot); }
    void OnHoldCard(int slot) { _model->OpenCard(_cards[size_t(slot)]->Id()); }
    void OnClickPower() { _model->PrepareForPowerDetail(); }
    Task<> OnClickReset();
    void OnClickReturn() { _menu->Return({"M15_01", "M15_11"}); }

    Inject<CardMenuModel> _menu;
};

}  // namespace game
