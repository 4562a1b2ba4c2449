// Screens that show how screens behave: `vantrel --scene DemoLeft`. No player reaches them.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/app/SceneView.h"
#include "game/app/ScrollText.h"
#include "game/menu/parts/CardIcon.h"
#include "game/menu/parts/Choice.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/server/SessionService.h"

namespace game {

// Stays in its place while the two screens that share it come and go.
class DemoOverlayView : public ScreenView<> {
    FIELDS(DemoOverlayView, (SceneView))
    METHODS(DemoOverlayView, SceneView, OnClickLeft, OnClickRight)
    void OnClickLeft() { _model->NavigateAsync(SceneId("DemoLeft")); }
    void OnClickRight() { _model->NavigateAsync(SceneId("DemoRight")); }
};

class DemoLeftView : public ScreenView<> {
    FIELDS(DemoLeftView, (SceneView))
    METHODS(DemoLeftView, SceneView, OnClickPopup, OnClickQuestions, OnClickUrgent, OnClickWebPage, OnClickReboot)

    Inject<ExternalLinkHelper> _links;
    Inject<SessionService> _session;

    void OnClickPopup() { _model->NavigateAsync(SceneId("DemoPopup")); }
    void OnClickQuestions();
    Task<> OnClickUrgent();
    Task<> OnClickWebPage();
    void OnClickReboot() { _model->NavigateAsync(SceneId::M00_02); }
};

class DemoRightView : public ScreenView<> {
    Ref<ScrollText> _news;
    FIELDS(DemoRightView, (SceneView), _news)
    METHODS(DemoRightView, SceneView, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnClickReturn() { _model->BackAsync(); }
};

// ---- A list of cards with an order and a filter

struct DemoCard {
    std::string id;
    int level = 0, rank = 0;
    bool isChosen = false;
};
enum class DemoOrder { Number, Level };
ENUM_NAMES(DemoOrder, Number, Level)

class DemoCardCell : public EnhCellView<DemoCard> {
    Ref<CardIcon> _card;
    Ref<Object> _chosen;
    FIELDS(DemoCardCell, (ListCell), _card, _chosen)
    void UpdateCellView() override;
};

class DemoCardsView : public ScreenView<> {
    EnhScrollerController<DemoCardCell> _cards;
    Choice<DemoOrder> _order;
    Ref<ToggleGroup> _rarities;
    FIELDS(DemoCardsView, (SceneView), _cards, _order, _rarities)
    METHODS(DemoCardsView, SceneView, OnClickCard, OnHoldCard)

    Task<> Start() override;
    void ShowCards();
    void OnClickCard(const DemoCard& card);
    void OnHoldCard(const DemoCard& card);
};

class DemoPopupView : public ScreenView<> {
    FIELDS(DemoPopupView, (SceneView))
    METHODS(DemoPopupView, SceneView, OnClickClose)

    void OnClickClose() { _model->CloseLayerAsync(); }
};

}  // namespace game
