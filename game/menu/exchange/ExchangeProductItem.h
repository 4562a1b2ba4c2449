// Something to exchange. A tap goes on to the exchange, a long press on its picture tells more about it. The picture
// takes taps even where nothing is left or the player has too little.
//
//   EnhScrollerController<ExchangeProductItem> _products;  // <List field="_products" cell="ProductTile"/>
//   products = _offers->BuildProducts(_exchange);
//   _products.SetCellData(std::move(products), isLoad);
//   void OnClickProduct(const ExchangeProductData& product);
#pragma once

#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/EveryIconS.h"
#include "game/rules/ExchangeMenuService.h"

namespace game {

class ExchangeProductItem : public EnhCellView<ExchangeProductData> {
    Ref<Button> _button;
    Ref<EveryIconS> _icon;
    Ref<ItemIcon> _coin;
    Ref<Text> _name, _count, _price, _left;
    Ref<Object> _limit, _soldOut, _short;
    FIELDS(ExchangeProductItem, (ListCell), _button, _icon, _coin, _name, _count, _price, _left, _limit, _soldOut,
           _short)

    void UpdateCellView() override;
};

}  // namespace game
