// How often a product of an exchange is traded.
#pragma once

#include "game/menu/exchange/ExchangeConfirmModel.h"
#include "game/menu/exchange/TradeView.h"

namespace game {

class M13_02View : public TradeView {
    FIELDS(M13_02View, (TradeView))
    TradeModel& Trade() override { return *_model; }
    Inject<ExchangeConfirmModel> _model;
};

}  // namespace game
