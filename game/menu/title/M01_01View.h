// The title: waits for a tap and leads to the menus, new players through their first run.
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/app/SceneView.h"
#include "game/menu/title/TitleModel.h"

namespace game {

class M01_01View : public ScreenView<TitleModel> {
    Ref<Text> _textAppVersion, _textPlayerID;
    Ref<Button> _buttonScreen, _buttonMenu;
    Ref<Object> _prompt, _spinner;
    Ref<Picture> _logo;
    Ref<Object> _beforeDownload;  // the game's name, while there is no logo on the device
    FIELDS(M01_01View, (SceneView), _textAppVersion, _textPlayerID, _buttonScreen, _buttonMenu, _prompt, _spinner, _logo,
           _beforeDownload)
    METHODS(M01_01View, SceneView, OnLogoVisible, OnScreenTapped)

    Task<> Start() override;
    Task<> PlatformOnFocus(bool isLoad) override;
    void PlatformOnAnimInCompleted() override;

    Task<> NameGame();
    void OnLogoVisible();
    void OnScreenTapped() { Run(_model->EnterAsync()); }
    // Whatever comes of it: who is still here afterwards may tap.
    Task<> Run(Task<> way);
    void WaitForTap(bool waits);
};

}  // namespace game
