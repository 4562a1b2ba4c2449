// Fills the parts that the gallery shows and that need data.
#pragma once

#include "game/menu/parts/ExchangeProductItem.h"
#include "game/menu/parts/MusicJacket.h"
#include "game/menu/parts/NotificationItem.h"
#include "game/menu/parts/ScenarioIcon.h"
#include "game/menu/parts/UnitIcon.h"

namespace game {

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
