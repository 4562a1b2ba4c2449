// What the gallery needs to show parts that are filled with data.
#pragma once

#include "game/menu/parts/ExchangeProductItem.h"
#include "game/menu/parts/MusicJacket.h"
#include "game/menu/parts/NotificationItem.h"
#include "game/menu/parts/ScenarioIcon.h"
#include "game/menu/parts/SwipeScrollerController.h"
#include "game/menu/parts/UnitIcon.h"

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

class DemoThings : public Component {
    Ref<UnitIcon> _unit;
    Ref<MusicJacket> _jacket;
    Ref<ScenarioIcon> _story;
    std::vector<Ref<NotificationTag>> _tags;
    EnhScrollerController<ExchangeProductItem> _products;
    EnhScrollerController<NotificationItem> _news;
    FIELDS(DemoThings, (), _unit, _jacket, _story, _tags, _products, _news)
    METHODS(DemoThings, Component, OnClickProduct, OnClickNews)
    Task<> Start() override;
    void OnClickProduct() {}
    void OnClickNews() {}
    Inject<ClientMaster> _tables;  // of pictures
};

}  // namespace game
