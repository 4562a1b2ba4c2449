// The first of the screens that show how screens behave: `vantrel --scene GalleryLeft`. No player reaches them.
#pragma once

#include "game/app/ExternalLinkHelper.h"
#include "game/app/SceneView.h"
#include "game/server/SessionService.h"

namespace game {

class GalleryLeftView : public ScreenView<> {
    FIELDS(GalleryLeftView, (SceneView))
    METHODS(GalleryLeftView, SceneView, OnClickPopup, OnClickQuestions, OnClickUrgent, OnClickWebPage, OnClickReboot)

    Inject<ExternalLinkHelper> _links;
    Inject<SessionService> _session;

    void OnClickPopup() { _model->NavigateAsync("GalleryPopup"); }
    void OnClickQuestions();
    Task<> OnClickUrgent();
    Task<> OnClickWebPage();
    void OnClickReboot() { _model->NavigateAsync("M00_02"); }
};

}  // namespace game
