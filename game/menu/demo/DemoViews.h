// Screens that show how screens behave: `vantrel --scene DemoLeft`. No player reaches them.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/app/SceneView.h"
#include "game/app/ScrollText.h"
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

class DemoPopupView : public ScreenView<> {
    FIELDS(DemoPopupView, (SceneView))
    METHODS(DemoPopupView, SceneView, OnClickClose)

    void OnClickClose() { _model->CloseLayerAsync(); }
};

}  // namespace game
