// Places outside the game. They open in the system's browser.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/news/M09_06Item.h"
#include "game/player/ExternalLinkApiService.h"

namespace game {

class M09_06View : public ScreenView<> {
    EnhScrollerController<M09_06Item> _links;
    Ref<Object> _empty;
    FIELDS(M09_06View, (SceneView), _links, _empty)
    METHODS(M09_06View, SceneView, OnClickLink, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickLink(const RecordPtr<ExternalLink>& link) { _model->OpenUrl(link->link); }
    void OnClickReturn() { _model->NavigateAsync("M02_01", false); }

    Inject<ExternalLinkApiService> _service;
};

}  // namespace game
