// A title: its medal, what it is about, and how to earn it.
#pragma once

#include "game/app/SceneView.h"
#include "game/menu/parts/TitleIcon.h"

namespace game {

class M15_05View : public ScreenView<> {
    Ref<TitleIcon> _titleIcon;
    Ref<Text> _textDescription, _textObtaining;
    FIELDS(M15_05View, (SceneView), _titleIcon, _textDescription, _textObtaining)
    METHODS(M15_05View, SceneView, OnClickOK)

    Task<> PlatformOnFocus(bool isLoad) override;
    void OnClickOK() { _model->BackAsync(); }

    Inject<SharedValues> _shared;
};

}  // namespace game
