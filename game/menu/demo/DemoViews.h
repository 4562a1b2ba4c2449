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
    void OnClickLeft() { presenter->NavigateAsync(SceneId("DemoLeft")); }
    void OnClickRight() { presenter->NavigateAsync(SceneId("DemoRight")); }
};

class DemoLeftView : public SceneView {
    FIELDS(DemoLeftView, (SceneView))
    METHODS(DemoLeftView, SceneView, OnClickPopup, OnClickQuestions, OnClickUrgent, OnClickWebPage, OnClickReboot)

    Inject<ExternalLinkHelper> links;
    Inject<SessionService> session;

    Task<> Start() override { return presenter->InitializeAsync(); }
    Task<> PlatformOnFocus(bool isLoad) override;

    void OnClickPopup() { presenter->NavigateAsync(SceneId("DemoPopup")); }
    void OnClickQuestions();
    Task<> OnClickUrgent();
    Task<> OnClickWebPage();
    void OnClickReboot() { presenter->NavigateAsync(SceneId::M00_02); }
};

class DemoRightView : public SceneView {
    Ref<ScrollText> _news;
    FIELDS(DemoRightView, (SceneView), _news)
    METHODS(DemoRightView, SceneView, OnClickReturn)

    Task<> Start() override { return presenter->InitializeAsync(); }
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;
    void OnClickReturn() { presenter->BackAsync(); }
};

class DemoPopupView : public SceneView {
    FIELDS(DemoPopupView, (SceneView))
    METHODS(DemoPopupView, SceneView, OnClickClose)

    Task<> Start() override { return presenter->InitializeAsync(); }
    void OnClickClose() { presenter->CloseLayerAsync(); }
};

}  // namespace game
