// Places outside the game. They open in the system's browser.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/EnhScrollerController.h"
#include "game/menu/parts/WebPicture.h"
#include "game/player/ExternalLinkApiService.h"

namespace game {

class M09_06Item : public EnhCellView<RecordPtr<ExternalLink>> {
    Ref<WebPicture> _image;
    Ref<Text> _title;
    FIELDS(M09_06Item, (ListCell), _image, _title)

    void UpdateCellView() override;
};

class M09_06View : public ScreenView<> {
    EnhScrollerController<M09_06Item> _links;
    Ref<Object> _empty;
    FIELDS(M09_06View, (SceneView), _links, _empty)
    METHODS(M09_06View, SceneView, OnClickLink, OnClickReturn)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickLink(const RecordPtr<ExternalLink>& link) { _model->OpenUrl(link->link); }
    void OnClickReturn() { _model->NavigateAsync(SceneId::M02_01, false); }

    Inject<ExternalLinkApiService> _service;
};

}  // namespace game
