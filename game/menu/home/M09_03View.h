// An announcement, over home. Closed, it makes room for the next one.
#pragma once

#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/app/SceneView.h"
#include "game/menu/home/AnnouncementPopupModel.h"
#include "game/menu/parts/WebPicture.h"

namespace game {

class M09_03View : public ScreenView<AnnouncementPopupModel> {
    Ref<Text> _title, _text, _jumpText;
    Ref<WebPicture> _image;
    Ref<Toggle> _toggle;  // not again today
    Ref<Object> _rootOne, _rootTwo;
    FIELDS(M09_03View, (SceneView), _title, _text, _jumpText, _image, _toggle, _rootOne, _rootTwo)
    METHODS(M09_03View, SceneView, OnClickClose, OnClickJump)

    Task<> PlatformOnFocus(bool isLoad) override;
    Task<> CloseWhenIdleAsync();
    void OnClickClose() { _model->CloseAsync(_toggle->IsOn()); }
    void OnClickJump() { _model->JumpAsync(_toggle->IsOn()); }
};

}  // namespace game
