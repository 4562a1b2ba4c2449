// Screens that show how screens behave: `vantrel --scene DemoLeft`. No player reaches them.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/app/SceneView.h"
#include "game/app/ScrollText.h"
#include "game/server/SessionService.h"

namespace game {

// Stays in its place while the two screens that share it come and go.
class DemoOverlayView : public SceneView {
    FIELDS(DemoOverlayView, (SceneView))
    METHODS(DemoOverlayView, SceneView, OnClickLeft, OnClickRight)
    void OnClickLeft() { _presenter->NavigateAsync(SceneId("DemoLeft")); }
    void OnClickRight() { _presenter->NavigateAsync(SceneId("DemoRight")); }
};

class DemoLeftView : public SceneView {
    FIELDS(DemoLeftView, (SceneView))
    METHODS(DemoLeftView, SceneView, OnClickPopup, OnClickQuestions, OnClickUrgent, OnClickWebPage, OnClickReboot)

    Inject<ExternalLinkHelper> _links;
    Inject<SessionService> _session;

    Task<> Start() override { return _presenter->InitializeAsync(); }
    Task<> PlatformOnFocus(bool isLoad) override;

    void OnClickPopup() { _presenter->NavigateAsync(SceneId("DemoPopup")); }
    void OnClickQuestions();
    Task<> OnClickUrgent();
    Task<> OnClickWebPage();
    void OnClickReboot() { _presenter->NavigateAsync(SceneId::M00_02); }
};

class DemoRightView : public SceneView {
    Ref<ScrollText> _news;
    FIELDS(DemoRightView, (SceneView), _news)
    METHODS(DemoRightView, SceneView, OnClickReturn)

    Task<> Start() override { return _presenter->InitializeAsync(); }
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnClickReturn() { _presenter->BackAsync(); }
};

class DemoPopupView : public SceneView {
    FIELDS(DemoPopupView, (SceneView))
    METHODS(DemoPopupView, SceneView, OnClickClose)

    Task<> Start() override { return _presenter->InitializeAsync(); }
    void OnClickClose() { _presenter->CloseLayerAsync(); }
};

}  // namespace game
