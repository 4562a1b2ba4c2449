// What the gallery needs to show parts that are filled with data.
#pragma once

#include "game/menu/parts/ExchangeProductItem.h"
#include "game/menu/parts/SwipeScrollerController.h"

namespace game {

struct DemoPage {
    std::string picture, text;
};

class DemoPageCell : public EnhCellView<DemoPage> {
    Ref<Picture> _picture;
    Ref<Text> _text;
    FIELDS(DemoPageCell, (ListCell), _picture, _text)
    void UpdateCellView() override;
};

class DemoPages : public Component {
    SwipeScrollerController<DemoPageCell> _pages;
    FIELDS(DemoPages, (), _pages)
    METHODS(DemoPages, Component, OnClickNext, OnClickPrevious)
    void Wake() override;
    void OnClickNext() { _pages.Turn(1); }
    void OnClickPrevious() { _pages.Turn(-1); }
};

class DemoProducts : public Component {
    EnhScrollerController<ExchangeProductItem> _products;
    FIELDS(DemoProducts, (), _products)
    METHODS(DemoProducts, Component, OnClickProduct)
    Task<> Start() override;
    void OnClickProduct() {}
    Inject<ClientMaster> _tables;  // of pictures
};

}  // namespace game
