// Screens that show how screens behave: `vantrel --scene DemoLeft`. No player reaches them.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/app/SceneView.h"
#include "game/app/ScrollText.h"
#include "game/menu/parts/CardCellView.h"
#include "game/menu/parts/CardListService.h"
#include "game/menu/parts/CardSorter.h"
#include "game/menu/parts/Choice.h"
#include "game/menu/parts/SwipeScrollerController.h"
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

// The player's cards with an order and a filter.
class DemoCardsView : public ScreenView<> {
    EnhScrollerController<CardCellView> _cards;
    Choice<CardSortKey> _order;
    Ref<ToggleGroup> _rarities;
    FIELDS(DemoCardsView, (SceneView), _cards, _order, _rarities)
    METHODS(DemoCardsView, SceneView, OnClickCard, OnHoldCard)

    Task<> Start() override;
    void ShowCards();
    void OnClickCard(const CardIconCellData& card);
    void OnHoldCard(const CardIconCellData& card);

    Inject<PlayerDataService> _player;
    Inject<CardListService> _lists;
    Inject<CardSorter> _sorter;
};

// Pictures to swipe through, on the gallery's page.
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

class DemoPopupView : public ScreenView<> {
    FIELDS(DemoPopupView, (SceneView))
    METHODS(DemoPopupView, SceneView, OnClickClose)

    void OnClickClose() { _model->CloseLayerAsync(); }
};

}  // namespace game
