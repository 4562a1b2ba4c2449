// Fills the parts that the gallery shows and that need data.
#pragma once

#include "game/menu/exchange/ExchangeProductItem.h"
#include "game/menu/live/MusicJacket.h"
#include "game/menu/news/NotificationItem.h"
#include "game/menu/parts/UnitIcon.h"
#include "game/menu/stories/ScenarioIcon.h"

namespace game {

class GalleryThings : public Component {
    Ref<UnitIcon> _unit;
    Ref<MusicJacket> _jacket;
    Ref<ScenarioIcon> _story;
    std::vector<Ref<NotificationTag>> _tags;
    EnhScrollerController<ExchangeProductItem> _products;
    EnhScrollerController<NotificationItem> _news;
    FIELDS(GalleryThings, (), _unit, _jacket, _story, _tags, _products, _news)
    METHODS(GalleryThings, Component, OnClickProduct, OnClickNews)
    Task<> Start() override;
    void OnClickProduct() {}
    void OnClickNews() {}
    Inject<ClientMaster> _tables;  // of pictures
};

}  // namespace game
