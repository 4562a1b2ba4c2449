// Asks how often something is traded.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/exchange/TradeModel.h"
#include "game/menu/parts/CountStepper.h"
#include "game/menu/parts/EveryIconS.h"

namespace game {

class TradeView : public SceneView {
  protected:
    virtual TradeModel& Trade() = 0;

  private:
    Ref<EveryIconS> _icon;
    Ref<Text> _question, _note;
    Ref<CountStepper> _count;
    EnhScrollerController<BalanceCell> _balances;
    Ref<Button> _buttonOK;
    FIELDS(TradeView, (SceneView), _icon, _question, _note, _count, _balances, _buttonOK)
    METHODS(TradeView, SceneView, OnClickOK, OnClickCancel)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void ShowCount(int count);

    void OnClickOK() {
        if (Trade().CanInput()) Trade().TradeAsync(_count->Count());  // not while it closes
    }
    void OnClickCancel() { Trade().BackAsync(); }
};

}  // namespace game
