// The products of an exchange, and what the player can pay with.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/ExchangeProductItem.h"
#include "game/menu/parts/PowerNumber.h"
#include "game/menu/parts/RewardDetails.h"

namespace game {

class ExchangeView : public ScreenView<ExchangeMenuService> {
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

    void OnClickProduct(const ExchangeProductData& product) { _model->OpenProduct(product); }
    void OnClickCoin() { _details->Open(_coin->Kind(), _coin->Id()); }
    void OnClickReturn() { _model->BackAsync(); }

    Inject<RewardDetails> _details;
};

}  // namespace game
