// The best players of an event.
#pragma once

#include "game/app/SceneView.h"
#include "game/app/SpotTutorialService.h"
#include "game/menu/events/EventRankingCell.h"

namespace game {

class M50_12View : public ScreenView<EventRankingModel> {
    Ref<Object> _root;  // all that belongs to the event
    Ref<Picture> _picture, _logo;
    Ref<Text> _period;
    Ref<EventPlace> _place;
    Ref<Text> _unranked;
    EnhScrollerController<EventRankingCell> _players;
    Ref<Object> _empty;
    FIELDS(M50_12View, (SceneView), _root, _picture, _logo, _period, _place, _unranked, _players, _empty)
    METHODS(M50_12View, SceneView, OnClickHelp, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickHelp() { _guides->ShowTutorialPages("T50_03_01"); }
    void OnClickReturn() { _model->BackAsync(); }

    Inject<SpotTutorialService> _guides;
};

}  // namespace game
