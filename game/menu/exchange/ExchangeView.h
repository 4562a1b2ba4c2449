// The products of an exchange, and what the player can pay with.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/exchange/ExchangeConfirmModel.h"
#include "game/menu/exchange/ExchangeProductItem.h"
#include "game/menu/parts/PowerNumber.h"
#include "game/menu/parts/RewardDetails.h"

namespace game {

class ExchangeView : public ScreenView<> {
    std::string _exchange;
    bool _isLimited = false;  // is only there for who has something to pay with
    EnhScrollerController<ExchangeProductItem> _products;
    Ref<ItemIcon> _coin;
    Ref<Text> _currency;
    Ref<PowerNumber> _balance;
    Ref<Object> _empty;
    FIELDS(ExchangeView, (SceneView), _exchange, _isLimited, _products, _coin, _currency, _balance, _empty)
    METHODS(ExchangeView, SceneView, OnClickProduct, OnClickCoin, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;

    void OnClickProduct(const ExchangeProductData& product) { _question->Open(product); }
    void OnClickCoin() { _details->Open(_coin->Kind(), _coin->Id()); }
    void OnClickReturn() { _model->BackAsync(); }

    Inject<ExchangeMenuService> _offers;
    Inject<ExchangeConfirmModel> _question;
    Inject<RewardDetails> _details;
};

}  // namespace game
