// Live tickets for orbs.
#pragma once

#include "game/menu/exchange/LiveTicketExchangeModel.h"
#include "game/menu/exchange/TradeView.h"

namespace game {

class M61_01View : public TradeView {
    FIELDS(M61_01View, (TradeView))
    TradeModel& Trade() override { return *_model; }
    Inject<LiveTicketExchangeModel> _model;
};

}  // namespace game
